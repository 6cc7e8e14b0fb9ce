import { type FarmWork, industryNames, jobNames, requirementNames, settlement, transport, WorkState } from '../../src/domain/farmWork'
import { FeedKind, type WorkItem } from '../../src/domain/feedItem'
import type { Fields } from '../core/on'
import { handIn, operatorTime } from '../core/review'
import { daysAgo, newId, stamp, type Village } from '../core/village'
import type { User } from '../seed/users'
import type { KeptWork } from '../seed/works'
import { viewsOf } from './counts'
import { orderOn, registeredPeople } from './enrolments'
import { filtered } from './listFilter'

/** What no operator has let through is not for everybody. */
export const isHidden = ({ releaseTime, farmState }: FarmWork) => !releaseTime || farmState === WorkState.rejected

/** How many works of a person have been out for everybody to see. */
export const worksPublished = (db: Village, userId?: string) =>
  db.works.filter(one => one.createBy === userId && !one.deleted && !isHidden(one)).length

/** A farm work as lists hold it. */
export const toWorkItem = (db: Village, work: FarmWork, viewer?: User): WorkItem => ({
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
  workingCondition: orderOn(db, work.id, viewer?.id)?.workingCondition ?? '',
  startTime: work.startTime,
  createBy: work.createBy,
  industryRequired: work.industryRequired,
  industryProfession: work.industryProfession,
  settlementMethod: work.settlementMethod,
  industryName: industryNames(work.industryRequired).join(),
  transferName: transport(work.provideTransportation),
  jobRequirementName: requirementNames(work.jobRequirement).join(),
  settlementMethodName: settlement(work.settlementMethod),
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

/** What has begun already comes last. */
function bySoonest(a: FarmWork, b: FarmWork) {
  const now = stamp()
  return Number(a.startTime < now) - Number(b.startTime < now) || a.startTime.localeCompare(b.startTime)
}

/** Published farm works, narrowed by the list filter. Lists with tabs begin with what starts soonest, all others with the newest. */
export const findWorks = (db: Village, asked: Fields, viewer?: User) =>
  filtered(db.works.filter(one => one.farmState === WorkState.published).sort(bySoonest), 'type' in asked ? asked : { require: 'desc', ...asked }, work => ({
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

/** Opens a work to everybody. One that comes back keeps its place in the lists. */
export const publish = (work: FarmWork) => void Object.assign(work, { farmState: WorkState.published, releaseTime: work.releaseTime || stamp() })

/** Takes in a new work, which waits for an operator if it is not open at once. */
export function takeIn(db: Village, written: Omit<KeptWork, 'id' | 'farmState' | 'createTime' | 'releaseTime'>, isOpen: boolean) {
  const work: KeptWork = { id: newId(), ...written, farmState: WorkState.inReview, createTime: stamp(), releaseTime: '' }
  if (isOpen) publish(work)
  db.works.unshift(work)
  if (!isOpen) handIn('works', work.id, { isWaiting: one => one.farmState === WorkState.inReview, decide: publish, patience: operatorTime })
}
