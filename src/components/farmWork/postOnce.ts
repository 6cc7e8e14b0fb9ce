import { delWork, queryIndentStatus, queryPunlisherInfo } from '@/api/farmWork'
import { type FarmWork, workload, workTags, workUnit, WorkState } from '@/domain/farmWork'
import { showToast } from '@/kit'
import { Refused } from '@/kit/outcome'
import { me } from '@/store/me'
import { sendOnce } from '@/utils/sendOnce'

/** What the user has entered. Of a spoken farm work the server makes the title and the terms. */
type Entered = { workDetails: string } & { [term in keyof FarmWork]?: string | number | null }

const inWords = (work: Partial<FarmWork>) => [
  work.workTitle,
  work.workDetails,
  Number(work.workQuotation) ? `${work.workQuotation}元/${workUnit(work.workloadUnit)}` : '',
  Number(work.workloadMu) ? `每人${workload(work)}` : '',
  workTags(work, 'people', 'settlementInFull', 'transport', 'provided').join('，'),
  work.startTime,
  work.chineseAddress,
  [work.contactName, work.contactPhone].filter(Boolean).join(' '),
].filter(Boolean).join('\n')

/** Deletes a farm work, unless a worker counts on it. */
async function withdraw(id: string) {
  const { PeopleNumber } = await queryPunlisherInfo({ workId: id, publisherId: me.id })
  if (Number(PeopleNumber?.registeredPeople)) {
    showToast('已经有人报名，不能撤回')
    throw new Refused('Somebody has signed up')
  }
  await delWork({ id })
}

/** Posts a new farm work. If an earlier try has arrived although its answer got lost, nothing is sent, and the result is `posted`. */
export const postOnce = <T>(entered: Entered, post: () => Promise<T>, posted: T): Promise<T> => sendOnce('farm work', entered, post, async (sent, isNew) => {
  const { workTitle, workDetails, workQuotation } = sent
  const found = (await queryIndentStatus({ userId: me.id })).find(one => (one.workDetails ?? '') === workDetails
    && (workTitle === undefined || one.workTitle === workTitle)
    && (workQuotation === undefined || Number(one.workQuotation) === Number(workQuotation))
    && one.farmState !== WorkState.cancelled && isNew(one))
  return found && { answer: posted, terms: inWords({ ...found, ...sent } as Partial<FarmWork>), withdraw: () => withdraw(found.workId) }
})
