import { EnrolmentState } from '../../src/domain/enrolment'
import type { WorkerProfileForm } from '../../src/domain/farmWork'
import { isPrice } from '../../src/domain/money'
import { newId, stamp } from '../core/database'
import type { Received } from '../core/data'
import { type Call, on, onPublic, refuse } from '../core/on'
import { addFootprint } from '../rules/marks'
import { findWorkers, isVisible, toWorkerItem } from '../rules/workers'

const workers = 'nmhzfarmpeople/zidiFarmPeople'

onPublic(`POST ${workers}/queryFarmPeopleListApp`, ({ data, db }) => ({ farmPeoplePublicList: findWorkers(db, data) }))

// A hidden profile can still be read by the worker and by publishers who have an order with the worker
onPublic(`POST ${workers}/queryPeopleById`, ({ data, user, db }) => {
  const worker = db.workers.find(one => one.id === String(data.associationNumber)) ?? refuse('没有找到这位农人的简历')
  const orders = db.enrolments.filter(one => one.workerNumber === worker.createBy && one.createBy === user?.id)
  if (!isVisible(worker) && worker.createBy !== user?.id && !orders.length) refuse('这位农人已经关闭了简历')
  addFootprint({ data, user, db }, 'worker', worker.id)
  return {
    queryPeopleInfo: { ...toWorkerItem(db, worker), phone: db.users.find(one => one.id === worker.createBy)?.phone },
    queryInviteStatus: orders.filter(one => one.workingCondition === EnrolmentState.invited).length,
  }
})

// The tab "我的" sends this request for visitors too
onPublic(`GET ${workers}/getZidiFarmPeopleByUserId`, ({ user, db }) => db.workers.find(one => one.createBy === user?.id) ?? {})

/** Users have one profile each, so adding a second one changes the first. */
function saveProfile({ data, user, db }: Call<Received<WorkerProfileForm>>) {
  const text = (field: keyof WorkerProfileForm) => String(data[field] ?? '')
  if (!text('industry') || !text('masterWorkType')) refuse('请选择行业和工种')
  const age = Number(data.ageRange)
  if (!(age >= 18 && age <= 80)) refuse('年龄不得小于18岁或者大于80岁')
  if (!isPrice(data.receiveOrderPrice)) refuse('请选择工资标准')
  const profile = {
    ageRange: text('ageRange'),
    industry: text('industry'),
    masterWorkType: text('masterWorkType'),
    receiveOrderPrice: text('receiveOrderPrice'),
    receiveOrderRequirement: text('receiveOrderRequirement'),
    receiveOrderStatus: Number(data.receiveOrderStatus) || '' as const,
    workAddress: text('workAddress'),
    peopleLongitude: Number(data.peopleLongitude) || 0,
    peopleLatitude: Number(data.peopleLatitude) || 0,
  }
  const known = db.workers.find(one => one.createBy === user.id)
  if (known) Object.assign(known, profile)
  else db.workers.push({ id: newId(), createBy: user.id, receiveOrderRange: '10km', createTime: stamp(), ...profile })
}
on(`POST ${workers}/add`, saveProfile)
on(`POST ${workers}/edit`, saveProfile)
