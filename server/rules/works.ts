// Farm works: what publishers post. The workers' side is in `enrolments.ts`.
import { industryNames, jobNames, requirementNames, settlementNames, transportNames, WorkState } from '../../src/domain/farmWork'
import { FeedKind, type WholeItem, type WorkItem } from '../../src/domain/feedItem'
import { submitForApproval, operatorDelay } from '../core/approval'
import { daysAgo, newId, stamp, type Database } from '../core/database'
import type { User } from '../seed/users'
import type { StoredWork } from '../seed/works'
import { viewsOf } from './counts'
import { enrolmentOn, registeredPeople } from './enrolments'
import { type AskedList, filtered } from './listFilter'

/** Whether a farm work isn't public, because no operator has approved it. */
export const isHidden = ({ releaseTime, farmState }: StoredWork) => !releaseTime || farmState === WorkState.rejected

/** How many farm works of a user are or were public. */
export const worksPublished = (db: Database, userId?: string) =>
  db.works.filter(one => one.createBy === userId && !one.deleted && !isHidden(one)).length

export const toWorkItem = (db: Database, work: StoredWork, viewer?: User): WholeItem<WorkItem, 'workId'> => ({
  different: FeedKind.work,
  farmWorkId: work.id,
  anew: work.releaseTime > daysAgo(1) ? 1 : 0,
  workTitle: work.workTitle,
  workDetails: work.workDetails,
  workQuotation: work.workQuotation,
  lowestPrice: work.lowestPrice,
  workloadUnit: work.workloadUnit,
  workloadMu: work.workloadMu,
  peopleNumber: work.peopleNumber,
  enrollment: registeredPeople(db, work.id),
  workingCondition: enrolmentOn(db, work.id, viewer?.id)?.workingCondition ?? '',
  startTime: work.startTime,
  createBy: work.createBy,
  industryRequired: work.industryRequired,
  industryProfession: work.industryProfession,
  settlementMethod: work.settlementMethod,
  provideTransportation: work.provideTransportation,
  provideMeals: work.provideMeals,
  jobRequirement: work.jobRequirement,
  industryName: industryNames(work.industryRequired).join(),
  transferName: transportNames(work.provideTransportation).join(),
  jobRequirementName: requirementNames(work.jobRequirement).join(),
  settlementMethodName: settlementNames(work.settlementMethod).join(),
  chineseAddress: work.chineseAddress,
  mapLongitude: work.mapLongitude,
  mapLatitude: work.mapLatitude,
  createTime: work.createTime,
  releaseTime: work.releaseTime,
  avatar: db.users.find(one => one.id === work.createBy)?.avatar,
  contactName: work.contactName,
  contactPhone: work.contactPhone,
  pageView: viewsOf(db, work.id),
})

/**
 * Sorts by start. Farm works without one stand with those of tomorrow, and those that have already begun at the end. One that names only a day begins
 * any time on it.
 */
function bySoonest(a: StoredWork, b: StoredWork) {
  const now = stamp()
  const startOf = ({ startTime }: StoredWork) => startTime || daysAgo(-1).slice(0, 'YYYY-MM-DD'.length)
  const [first, second] = [startOf(a), startOf(b)]
  const hasBegun = (start: string) => Number(start < now.slice(0, start.length))
  return hasBegun(first) - hasBegun(second) || first.localeCompare(second)
}

/** Published farm works, narrowed by the list filter. Lists with tabs, which send `type`, start with the soonest, all others with the newest. */
export const findWorks = (db: Database, filter: AskedList, viewer?: User) =>
  filtered(db.works.filter(one => one.farmState === WorkState.published).sort(bySoonest), 'type' in filter ? filter : { require: 'desc', ...filter }, work => ({
    id: work.id,
    texts: [work.workTitle, work.workDetails, jobNames(work.industryProfession), industryNames(work.industryRequired), work.chineseAddress],
    price: Number(work.workQuotation),
    point: work.mapLongitude === '' || work.mapLatitude === '' ? undefined : [work.mapLongitude, work.mapLatitude],
    codes: {
      industryRequired: work.industryRequired, industryProfession: work.industryProfession,
      settlementMethod: work.settlementMethod, provideTransportation: work.provideTransportation,
    },
    time: work.releaseTime,
  })).map(work => toWorkItem(db, work, viewer))

/** Publishes a farm work. If it was public before, it keeps its old date and so its place in the lists. */
export const publish = (work: StoredWork) => void Object.assign(work, { farmState: WorkState.published, releaseTime: work.releaseTime || stamp() })

/** Adds a new farm work, which is published at once or waits for an operator's approval. */
export function addWork(db: Database, written: Omit<StoredWork, 'id' | 'farmState' | 'createTime' | 'releaseTime'>, isPublishedAtOnce: boolean) {
  const work: StoredWork = { id: newId(), ...written, farmState: WorkState.inReview, createTime: stamp(), releaseTime: '' }
  if (isPublishedAtOnce) publish(work)
  db.works.unshift(work)
  if (!isPublishedAtOnce) submitForApproval('works', work.id, { isWaiting: one => one.farmState === WorkState.inReview, decide: publish, delay: operatorDelay })
}
