import { PostState } from '../../src/domain/circle'
import { WorkState } from '../../src/domain/farmWork'
import { type LandLease, type LandPublisher, type LeaseForm, LeaseState } from '../../src/domain/landLease'
import { MachineState } from '../../src/domain/machine'
import { readLease } from '../../src/domain/spokenLease'
import { type Call, on, onOpen, paged, refuse } from '../core/on'
import { newId, stamp, type Village } from '../core/village'
import { checkWords } from '../rules/forbiddenWords'

const leases = 'landLease/landLease'

onOpen(`POST ${leases}/queryLandLeasePageList`, ({ data, db }) => paged(db.landLeases.filter(one =>
  one.isRelease === LeaseState.published
  && (!data.landType || one.landType === data.landType)
  && (!data.transferType || one.transferType === data.transferType)), data).records)

on(`GET ${leases}/queryLandLeaseList`, ({ data, user, db }) => paged(db.landLeases.filter(one => one.createBy === user.id), data).records)

onOpen(`GET ${leases}/queryById`, ({ data, user, db }): LandLease =>
  db.landLeases.find(one => one.id === data.id && (one.isRelease === LeaseState.published || one.createBy === user?.id))
  ?? refuse('这块土地已取消发布'))

/** How much of a person's has been out for everybody to see. */
const publishedBy = (db: Village, id: string) => [
  db.landLeases,
  db.works.filter(one => ![WorkState.inReview, WorkState.rejected].includes(one.farmState)),
  db.machines.filter(one => ![MachineState.inReview, MachineState.rejected].includes(one.onState)),
  db.posts.filter(one => one.state === PostState.visible),
].flat().filter(one => one.createBy === id).length

onOpen(`GET ${leases}/userById`, ({ data, db }): LandPublisher => {
  const { id, realname, avatar, phone } = db.users.find(one => one.id === data.userId) ?? refuse('没有找到发布人')
  const taskNumber = publishedBy(db, id)
  // Whoever offers nothing is not to be called by strangers
  return { PublisherInfo: { id, realname, avatar, phone: taskNumber ? phone : '' }, TaskNumberAvgScore: { taskNumber } }
})

on<Partial<LeaseForm>>(`POST ${leases}/saveLandLease`, ({ data, user, db }) => {
  const { landLeaseContent = '', chineseAddress, mapLongitude, mapLatitude } = data
  checkWords(landLeaseContent)
  if (!chineseAddress || !mapLongitude || !mapLatitude) refuse('请选择地理位置')
  db.landLeases.unshift({
    id: newId(), createBy: user.id, landLeaseContent, chineseAddress, mapLongitude: Number(mapLongitude), mapLatitude: Number(mapLatitude),
    ...readLease(landLeaseContent), isRelease: LeaseState.published, createTime: stamp(),
  })
})

const ownLease = ({ data, user, db }: Call) =>
  db.landLeases.find(one => one.id === data.id && one.createBy === user.id) ?? refuse('只能修改自己发布的土地')

on(`POST ${leases}/edit`, call => {
  const lease = ownLease(call)
  const { isRelease } = call.data
  if (![LeaseState.published, LeaseState.cancelled].includes(isRelease)) refuse('请选择发布或取消')
  lease.isRelease = isRelease
})

on(`DELETE ${leases}/delete`, call => {
  const { landLeases } = call.db
  landLeases.splice(landLeases.indexOf(ownLease(call)), 1)
})
