import { queryIndentStatus } from '@/api/farmWork'
import type { FarmWork } from '@/domain/farmWork'
import { me } from '@/store/me'
import { sendOnce } from '@/utils/sendOnce'

/** Of a spoken farm work the server makes the title. */
type Texts = Pick<FarmWork, 'workDetails'> & Partial<Pick<FarmWork, 'workTitle'>>

/** Posts a new farm work. If an earlier try has arrived although its answer got lost, nothing is sent, and the result is `posted`. */
export const postOnce = <T>({ workTitle, workDetails }: Texts, post: () => Promise<T>, posted: T): Promise<T> =>
  sendOnce(`farm work ${workTitle} ${workDetails}`, post, async isNew => (await queryIndentStatus({ userId: me.id }))
    .some(one => (one.workDetails ?? '') === workDetails && (workTitle === undefined || one.workTitle === workTitle) && isNew(one)) && posted)
