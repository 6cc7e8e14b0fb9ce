import { EnrolmentState } from '../../src/domain/enrolment'
import { FeedKind, type WorkerItem } from '../../src/domain/feedItem'
import { industryNames, jobNames, type WorkerCv } from '../../src/domain/farmWork'
import { type Call, type Fields, on, onOpen, refuse } from '../core/on'
import { newId, stamp, type Village } from '../core/village'
import { viewsOf, worksDone } from '../rules/counts'
import { filtered } from '../rules/filter'
import { leaveFootprint } from '../rules/marks'

const workers = 'nmhzfarmpeople/zidiFarmPeople'

/** A worker as lists hold them. */
export function toWorkerItem(db: Village, worker: WorkerCv): WorkerItem {
  const user = db.users.find(one => one.id === worker.createBy)
  return {
    different: FeedKind.worker,
    createBy: worker.createBy,
    lookFarmPeopleId: worker.id,
    avatar: user?.avatar,
    realName: user?.realname,
    receiveOrderPrice: worker.receiveOrderPrice,
    sex: String(user?.sex ?? ''),
    ageRange: worker.ageRange,
    age: Number(worker.ageRange),
    receiveOrderRequirement: worker.receiveOrderRequirement,
    receiveOrderRange: worker.receiveOrderRange,
    industryName: industryNames(worker.industry).join(),
    masterWorkTypeName: jobNames(worker.masterWorkType).join(),
    masterWorkType: worker.masterWorkType,
    number: worksDone(db, worker),
    workAddress: worker.workAddress,
    chineseAddress: worker.workAddress.replaceAll('-', ''),
    mapLongitude: worker.peopleLongitude,
    mapLatitude: worker.peopleLatitude,
    pageView: viewsOf(db, worker.id),
  }
}

/** Only whoever has turned it on lets themselves be found. */
export const isFound = (worker: WorkerCv) => Number(worker.receiveOrderStatus) === 1

/** Workers who let themselves be found, narrowed by the list filter. */
export const findWorkers = (db: Village, asked: Fields) =>
  filtered(db.workers.filter(isFound), asked, worker => ({
    id: worker.id,
    texts: [
      db.users.find(one => one.id === worker.createBy)?.realname, worker.receiveOrderRequirement,
      jobNames(worker.masterWorkType), industryNames(worker.industry), worker.workAddress.replaceAll('-', ''),
    ],
    price: Number(worker.receiveOrderPrice),
    point: [worker.peopleLongitude, worker.peopleLatitude],
    time: worker.createTime,
    codes: { industryRequired: worker.industry, industryProfession: worker.masterWorkType },
  })).map(worker => toWorkerItem(db, worker))

onOpen(`POST ${workers}/queryFarmPeopleListApp`, ({ data, db }) => ({ farmPeoplePublicList: findWorkers(db, data) }))

// Who has sent somebody an invitation, or works with them, still finds them when they are off the lists
onOpen(`POST ${workers}/queryPeopleById`, ({ data, user, db }) => {
  const worker = db.workers.find(one => one.id === String(data.associationNumber)) ?? refuse('没有找到这位农人的简历')
  const orders = db.enrolments.filter(one => one.workerNumber === worker.createBy && one.createBy === user?.id)
  if (!isFound(worker) && worker.createBy !== user?.id && !orders.length) refuse('这位农人已经关闭了简历')
  leaveFootprint({ data, user, db }, 'worker', worker.id)
  return {
    queryPeopleInfo: { ...toWorkerItem(db, worker), phone: db.users.find(one => one.id === worker.createBy)?.phone },
    queryPeopleEvaluationList: [],
    queryInviteStatus: orders.filter(one => one.workingCondition === EnrolmentState.invited).length,
  }
})

// The tab "我的" asks for a visitor, too
onOpen(`GET ${workers}/getZidiFarmPeopleByUserId`, ({ user, db }) => db.workers.find(one => one.createBy === user?.id) ?? { createBy: user?.id })

/** Everybody has one CV: whoever adds another changes it. */
function saveCv({ data, user, db }: Call) {
  const text = (field: keyof WorkerCv) => String(data[field] ?? '')
  if (!text('industry') || !text('masterWorkType')) refuse('请选择行业和工种')
  const age = Number(data.ageRange)
  if (!(age >= 18 && age <= 80)) refuse('年龄不得小于18岁或者大于80岁')
  const written = {
    ageRange: text('ageRange'),
    industry: text('industry'),
    masterWorkType: text('masterWorkType'),
    receiveOrderPrice: text('receiveOrderPrice'),
    receiveOrderRequirement: text('receiveOrderRequirement'),
    receiveOrderStatus: Number(data.receiveOrderStatus) || '' as const,
    workAddress: text('workAddress'),
    peopleLongitude: Number(data.peopleLongitude),
    peopleLatitude: Number(data.peopleLatitude),
  }
  const known = db.workers.find(one => one.createBy === user.id)
  if (known) Object.assign(known, written)
  else db.workers.push({ id: newId(), createBy: user.id, receiveOrderRange: '10km', createTime: stamp(), ...written })
}
on(`POST ${workers}/add`, saveCv)
on(`POST ${workers}/edit`, saveCv)
