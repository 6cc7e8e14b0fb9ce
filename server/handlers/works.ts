import dayjs from 'dayjs'
import { addedAnswer, EnrolmentState } from '../../src/domain/enrolment'
import { type FarmWork, type OwnWork, type Publisher, WorkState } from '../../src/domain/farmWork'
import type { WorksAsked } from '../../src/domain/listFilter'
import { isPrice } from '../../src/domain/money'
import { nameFault } from '../../src/domain/name'
import type { Received } from '../core/data'
import { on, onPublic, type PublicCall, paged, refuse } from '../core/on'
import { readWork } from '../reading/work'
import type { Database } from '../core/database'
import { endWork, hasPay, isFull, isUnderWay, enrolmentOn, registeredPeople } from '../rules/enrolments'
import { filtered, fits } from '../rules/listFilter'
import { addFootprint } from '../rules/marks'
import { notifyOfRejection } from '../rules/notices'
import { isOperator, onOperator, operatorOnly } from '../rules/operators'
import { findWorks, isHidden, publish, addWork, toWorkItem, worksPublished } from '../rules/works'
import { pointAt } from '../seed/places'
import type { User } from '../seed/users'
import type { StoredWork } from '../seed/works'

const works = 'nmhzfarmwork/zidiFarmWork'

/** For operators: all farm works in any state, filtered by day and title. Unpublished ones count by their creation time. */
function allWorks(db: Database, { releaseTimeBegin, releaseTimeEnd, searchValue, pageNo, pageSize = 15 }: Received<WorksAsked>, operator: User) {
  const timeOf = (work: FarmWork) => work.releaseTime || work.createTime
  const isBetween = (day: string) => (!releaseTimeBegin || day >= releaseTimeBegin) && (!releaseTimeEnd || day <= releaseTimeEnd)
  return filtered(db.works.filter(one => !one.deleted && isBetween(timeOf(one).slice(0, 10))), { searchValue, pageNo, pageSize, require: 'desc' },
    work => ({ id: work.id, texts: [work.workTitle], time: timeOf(work) }))
    .map(work => ({ ...toWorkItem(db, work, operator), releaseTime: timeOf(work) }))
}

// The operators' list uses the same path; only it sends `releaseTimeBegin`
onPublic(`POST ${works}/queryWorkListApp`, ({ data, user, db }) => {
  if (!('releaseTimeBegin' in data)) return findWorks(db, data, user)
  return allWorks(db, data, operatorOnly(user))
})

/** The farm works that operators approve. */
onOperator(`GET ${works}/list`, ({ data: { farmState, pageNum, pageSize }, db }) =>
  paged(db.works.filter(one => !one.deleted && fits(one.farmState, farmState)), { pageNo: pageNum, pageSize }))

/** Unpublished farm works are only for their publisher and operators, deleted ones for nobody. Users with an order on the work can read both. */
function readableWork(db: Database, id: unknown, user?: User): StoredWork {
  const work = db.works.find(one => one.id === String(id)) ?? refuse('没有找到这条农活')
  const hasOrder = db.enrolments.some(one => one.farmWorkNumber === work.id && [one.createBy, one.workerNumber].includes(user?.id ?? ''))
  if (work.deleted && !hasOrder) refuse('这条农活已经删除了')
  if (work.createBy === user?.id || isOperator(user)) return work
  if (!hasOrder && isHidden(work)) refuse('这条农活还没有发布')
  return { ...work, approvalComments: undefined }
}

function workDetail({ data, user, db }: PublicCall<{ associationNumber?: string; browseType?: unknown }>) {
  const work = readableWork(db, data.associationNumber, user)
  addFootprint({ data, user, db }, 'work', work.id)
  const state = enrolmentOn(db, work.id, user?.id)?.workingCondition
  return { ...work, isPublisher: work.createBy === user?.id ? 1 : 2, isSignUp: state && state !== EnrolmentState.invited ? 2 : 1 }
}
onPublic(`POST ${works}/queryById`, workDetail)
onPublic(`POST ${works}/queryByIdH5`, workDetail)

onPublic(`GET ${works}/queryPublisherInfo`, ({ data, db }): Publisher => {
  const person = db.users.find(one => one.id === String(data.publisherId))
  return {
    PublisherInfo: { avatar: person?.avatar, realName: person?.realname },
    TaskNumberAvgScore: { taskNumber: worksPublished(db, person?.id) },
    PeopleNumber: { registeredPeople: registeredPeople(db, String(data.workId)) },
  }
})

/** A user's farm works, in one state or in any. */
const worksOf = (db: Database, userId?: string, farmState?: unknown) =>
  db.works.filter(one => one.createBy === userId && !one.deleted && fits(one.farmState, farmState))

/** The farm works of a user. Other users get only the published ones. */
onPublic(`GET ${works}/queryMyFarmWorkList`, ({ data, user, db }) => {
  const id = data.userId || user?.id
  return worksOf(db, id, id === user?.id ? data.farmState : WorkState.published).map((work): OwnWork => ({ ...work, workId: work.id }))
})

on(`GET ${works}/queryMyFarmWorkByViewedBy`, ({ data, user, db }) =>
  worksOf(db, user.id, WorkState.published).filter(one => hasPay(one) && !isFull(db, one) && !enrolmentOn(db, one.id, String(data.viewedBy))))

/** The terms (price, people, days) that are found in the text. */
const termsOf = ({ workTitle, workDetails = '', createTime }: Partial<FarmWork>) => readWork(`${workTitle}，${workDetails}`, createTime)

/** A new farm work. The short form has only a title and a description, from which the terms are read. */
on(`POST ${works}/add`, ({ data, user, db }) => {
  const text = (field: keyof typeof data) => String(data[field] ?? '')
  if (!text('workTitle').trim()) refuse('请填写标题')
  // Without a price, publisher and worker agree on one themselves
  if (Number(data.workQuotation) && !isPrice(data.workQuotation)) refuse('价格应大于0元，最多两位小数')
  if (Number(data.peopleNumber) < 0 || Number(data.workloadMu) < 0) refuse('人数和工作量应大于0')
  if (data.startTime && !dayjs(data.startTime).isValid()) refuse('请选择开始时间')
  const contactName = text('contactName').trim()
  const fault = nameFault(contactName)
  if (fault) refuse(`联系人：${fault}`)
  const inWords = data.workQuotation === undefined
  // A farm work with all terms is published without an approval; the state in the data is ignored
  const hasAllTerms = Boolean(text('workQuotation') && text('workloadMu'))
  // The phone sends the user's position, which may be far from the field, so the address counts first
  const point = pointAt(text('chineseAddress'))
  addWork(db, {
    createBy: user.id,
    workTitle: text('workTitle'),
    workDetails: text('workDetails'),
    workplacePhoto: text('workplacePhoto'),
    chineseAddress: text('chineseAddress'),
    mapLatitude: point?.[1] ?? (Number(data.mapLatitude) || ''),
    mapLongitude: point?.[0] ?? (Number(data.mapLongitude) || ''),
    contactName,
    contactPhone: text('contactPhone'),
    peopleNumber: text('peopleNumber'),
    workloadMu: text('workloadMu'),
    workQuotation: text('workQuotation'),
    workloadUnit: '',
    startTime: text('startTime'),
    settlementMethod: text('settlementMethod'),
    provideTransportation: text('provideTransportation'),
    provideMeals: Number(data.provideMeals) || 0,
    industryRequired: text('industryRequired'),
    industryProfession: text('industryProfession'),
    jobRequirement: text('jobRequirement'),
    ...inWords && { inWords, ...termsOf({ ...data, createTime: undefined }) },
  }, hasAllTerms)
  return addedAnswer
})

/** The farm work, if the user may change it: its publisher and operators may. */
function ownWork(db: Database, user: User, id: unknown) {
  const work = db.works.find(one => one.id === String(id) && !one.deleted)
  return work && (work.createBy === user.id || isOperator(user)) ? work : refuse('没有找到这条农活')
}

/** An operator's decision, which is possible in any state and may correct the text. */
function decide(
  db: Database, work: StoredWork, state: WorkState,
  { workTitle = work.workTitle, workDetails = work.workDetails, approvalComments = work.approvalComments }: Partial<FarmWork>,
) {
  if (!workTitle.trim()) refuse('请填写标题')
  const isNewRejection = state === WorkState.rejected && (work.farmState !== state || work.approvalComments !== approvalComments)
  Object.assign(work, { workTitle, workDetails, approvalComments })
  // Read the terms again from the corrected text, as long as nobody could sign up
  if (work.inWords && !work.releaseTime) Object.assign(work, termsOf(work))
  if (state === WorkState.published) publish(work)
  else endWork(db, work, state)
  if (isNewRejection) notifyOfRejection(db, work)
}

on(`POST ${works}/edit`, ({ data, user, db }) => {
  const work = ownWork(db, user, data.id)
  const state: WorkState = Number(data.farmState)
  const { published, cancelled, rejected } = WorkState
  if (state === published && work.withdrawn) refuse('发布者已取消这条农活')
  if (isOperator(user) && [published, cancelled, rejected].includes(state)) return decide(db, work, state, data)
  if (state !== cancelled || work.farmState === rejected) refuse('不能这样修改农活')
  if (state !== work.farmState && registeredPeople(db, work.id)) refuse('已经有人报名，不能取消发布')
  endWork(db, work, state)
  work.withdrawn = true
})

on(`DELETE ${works}/tombstoneById`, ({ data, user, db }) => {
  const work = ownWork(db, user, data.id)
  if (isUnderWay(db, work.id)) refuse('还有人在干这条农活，完成后才能删除')
  endWork(db, work, WorkState.cancelled)
  work.deleted = true
  return '删除成功!'
})

// A farm work to copy into a new form
onPublic('GET agriculturalassistancework/agriculturalAssistanceWork/queryById', ({ data, user, db }) => readableWork(db, data.id, user))
