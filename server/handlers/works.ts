import dayjs from 'dayjs'
import { added } from '../../src/domain/enrolment'
import type { WorkItem } from '../../src/domain/feedItem'
import { type FarmWork, industryNames, jobNames, type OwnWork, type Publisher, requirementNames, settlement, transport, WorkState } from '../../src/domain/farmWork'
import { readWork } from '../assistant/demand'
import { type Fields, on, onOpen, type OpenCall, refuse } from '../core/on'
import { handIn } from '../core/review'
import { daysAgo, newId, stamp, type Village } from '../core/village'
import { addOnce } from '../lists/addOnce'
import { viewsOf } from '../lists/counts'
import { filtered } from '../lists/filter'
import { leaveFootprint } from '../lists/marks'
import { pointAt } from '../seed/places'
import { isOperator, type User } from '../seed/users'
import type { KeptWork } from '../seed/works'
import { endWork, hasPrice, isFull, isUnderWay, orderOn, registeredPeople } from './enrolments'

const works = 'nmhzfarmwork/zidiFarmWork'

/** A farm work as lists hold it. */
export const toWorkItem = (db: Village, work: FarmWork, viewer?: User): WorkItem => ({
  different: 2,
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

onOpen(`POST ${works}/queryWorkListApp`, ({ data, user, db }) => findWorks(db, data, user))

/** A work as its page shows it. A deleted one is there only for those who have an order on it. */
function seenWork({ data, user, db }: OpenCall) {
  const id = String(data.associationNumber)
  const work = db.works.find(one => one.id === id) ?? refuse('没有找到这条农活')
  const isParty = db.enrolments.some(one => one.farmWorkNumber === id && [one.createBy, one.workerNumber].includes(user?.id ?? ''))
  if (work.deleted && !isParty) refuse('这条农活已经删除了')
  leaveFootprint({ data, user, db }, 'work', id)
  return { ...work, isPublisher: work.createBy === user?.id ? 1 : 2, isSignUp: orderOn(db, id, user?.id) ? 2 : 1 }
}
onOpen(`POST ${works}/queryById`, seenWork)
onOpen(`POST ${works}/queryByIdH5`, seenWork)

onOpen(`GET ${works}/queryPublisherInfo`, ({ data, db }): Publisher => {
  const person = db.users.find(one => one.id === String(data.publisherId))
  return {
    PublisherInfo: { avatar: person?.avatar, realName: person?.realname },
    TaskNumberAvgScore: { taskNumber: db.works.filter(one => one.createBy === person?.id).length },
    PeopleNumber: { registeredPeople: registeredPeople(db, String(data.workId)) },
  }
})

/** What a person has posted, whatever became of it. */
const worksOf = (db: Village, userId: string, farmState?: unknown) =>
  db.works.filter(one => one.createBy === userId && !one.deleted && (!farmState || one.farmState === Number(farmState)))

/** Of somebody else only what is published, whatever state is asked for. */
onOpen(`GET ${works}/queryMyFarmWorkList`, ({ data, user, db }) => {
  const id = data.userId || user?.id
  return worksOf(db, id, id === user?.id ? data.farmState : WorkState.published).map((work): OwnWork => ({ ...work, workId: work.id }))
})

on(`GET ${works}/queryMyFarmWorkByViewedBy`, ({ data, user, db }) =>
  worksOf(db, user.id, WorkState.published).filter(one => hasPrice(one) && !isFull(db, one) && !orderOn(db, one.id, String(data.viewedBy))))

/** What people write, which may be as short as a title and some words: the words say the rest. */
on<Partial<FarmWork>>(`POST ${works}/add`, ({ data, user, db }) => {
  const text = (field: keyof FarmWork) => String(data[field] ?? '')
  if (!text('workTitle').trim()) refuse('请填写标题')
  const words = data.workQuotation === undefined ? readWork(`${text('workTitle')}，${text('workDetails')}`) : undefined
  const now = stamp()
  // The phone says where the person stands, which may be far from their land
  const point = pointAt(text('chineseAddress'))
  const startTime = text('startTime') || stamp(dayjs().startOf('day').add(1, 'day').hour(7))
  const work: KeptWork = {
    id: newId(),
    createBy: user.id,
    workTitle: text('workTitle'),
    workDetails: text('workDetails'),
    workplacePhoto: text('workplacePhoto'),
    chineseAddress: text('chineseAddress'),
    mapLatitude: point?.[1] ?? (Number(data.mapLatitude) || ''),
    mapLongitude: point?.[0] ?? (Number(data.mapLongitude) || ''),
    contactName: text('contactName') || user.realname,
    contactPhone: text('contactPhone') || user.phone,
    peopleNumber: text('peopleNumber'),
    workloadMu: text('workloadMu'),
    workQuotation: text('workQuotation'),
    workloadUnit: '',
    startTime,
    endTime: stamp(dayjs(startTime).add(7, 'day')),
    settlementMethod: text('settlementMethod'),
    provideTransportation: text('provideTransportation'),
    provideMeals: Number(data.provideMeals) || 0,
    industryRequired: text('industryRequired'),
    industryProfession: text('industryProfession'),
    jobRequirement: text('jobRequirement'),
    ...words,
    farmState: Number(data.farmState) === WorkState.published ? WorkState.published : WorkState.inReview,
    createTime: now,
    releaseTime: now,
  }
  addOnce(db.works, work)
  handIn('works', work.id, {
    isWaiting: one => one.farmState === WorkState.inReview,
    decide(one) {
      one.farmState = WorkState.published
      one.releaseTime = stamp()
    },
  })
  return added
})

/** Only whoever has posted a work, or an operator, may change it. */
function ownWork(db: Village, user: User, id: unknown) {
  const work = db.works.find(one => one.id === String(id) && !one.deleted)
  return work && (work.createBy === user.id || isOperator(user)) ? work : refuse('没有找到这条农活')
}

on(`POST ${works}/edit`, ({ data, user, db }) => {
  const work = ownWork(db, user, data.id)
  const state: WorkState = Number(data.farmState)
  const { published, cancelled, rejected } = WorkState
  if (!(isOperator(user) ? [published, cancelled, rejected] : [cancelled]).includes(state)) refuse('不能这样修改农活')
  if (state === work.farmState) return
  if (!isOperator(user) && registeredPeople(db, work.id)) refuse('已经有人报名，不能取消发布')
  if (data.approvalComments !== undefined) work.approvalComments = String(data.approvalComments)
  if (state === published) Object.assign(work, { farmState: state, releaseTime: stamp() })
  else endWork(db, work, state)
})

on(`DELETE ${works}/tombstoneById`, ({ data, user, db }) => {
  const work = ownWork(db, user, data.id)
  if (isUnderWay(db, work.id)) refuse('还有人在干这条农活，完成后才能删除')
  endWork(db, work, WorkState.cancelled)
  work.deleted = true
  return '删除成功!'
})

// A known work as the pattern of a new one
onOpen('GET agriculturalassistancework/agriculturalAssistanceWork/queryById', ({ data, db }) =>
  db.works.find(one => one.id === data.id && !one.deleted) ?? refuse('没有找到这条农活'))
