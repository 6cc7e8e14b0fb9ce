import { queryIndentStatus } from '@/api/farmWork'
import type { FarmWork } from '@/domain/farmWork'
import { chinaTime } from '@/domain/time'
import { me } from '@/store/me'
import { Failed } from '@/utils/outcome'

/** Of a spoken farm work the server makes the title. */
type Texts = Pick<FarmWork, 'workDetails'> & Partial<Pick<FarmWork, 'workTitle'>>

/** A farm work whose answer didn't arrive, and the earliest time at which the server can have stored it. */
let lost: Texts & { since: string } | undefined

const isSame = (a: Partial<Texts>, b: Texts) => (a.workDetails ?? '') === b.workDetails && (b.workTitle === undefined || a.workTitle === b.workTitle)

/**
 * Posts a new farm work. The server may have stored it although the answer got lost on the way, so a further try first looks for it in
 * the user's own list. If it is there, nothing is sent, and the result is `posted`.
 */
export async function postOnce<T>({ workTitle, workDetails }: Texts, post: () => Promise<T>, posted: T): Promise<T> {
  const texts = { workTitle, workDetails }
  if (lost && isSame(lost, texts)) {
    const { since } = lost
    const own = await queryIndentStatus({ userId: me.id })
    lost = undefined
    if (own.some(one => isSame(one, texts) && one.createTime >= since)) return posted
  }
  // The clocks of phone and server may differ by some minutes
  const since = chinaTime().subtract(5, 'minute').format('YYYY-MM-DD HH:mm:ss')
  try {
    return await post()
  } catch (error) {
    if (error instanceof Failed) lost = { ...texts, since }
    throw error
  }
}
