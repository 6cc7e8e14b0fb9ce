import { type LandLease, type LandPublisher, LeaseState } from '../../src/domain/landLease'
import { readLease } from '../reading/lease'
import { type Call, on, onPublic, paged, refuse } from '../core/on'
import { newId, stamp } from '../core/database'
import { checkWords } from '../rules/forbiddenWords'
import { fits } from '../rules/listFilter'
import { publicPerson, publishedBy } from '../rules/people'

const leases = 'landLease/landLease'

onPublic(`POST ${leases}/queryLandLeasePageList`, ({ data, db }) => paged(db.landLeases.filter(one =>
  one.isRelease === LeaseState.published
  && fits(one.landType, data.landType)
  && fits(one.transferType, data.transferType)), data).records)

on(`GET ${leases}/queryLandLeaseList`, ({ data, user, db }) => paged(db.landLeases.filter(one => one.createBy === user.id), data).records)

onPublic(`GET ${leases}/queryById`, ({ data, user, db }): LandLease =>
  db.landLeases.find(one => one.id === data.id && (one.isRelease === LeaseState.published || one.createBy === user?.id))
  ?? refuse('这块土地已取消发布'))

onPublic(`GET ${leases}/userById`, ({ data, db }): LandPublisher => {
  const person = publicPerson(db, data.userId)
  return { PublisherInfo: person, TaskNumberAvgScore: { taskNumber: publishedBy(db, person.id) } }
})

on(`POST ${leases}/saveLandLease`, ({ data, user, db }) => {
  const { landLeaseContent = '', chineseAddress, mapLongitude, mapLatitude } = data
  checkWords(landLeaseContent)
  if (!chineseAddress || !mapLongitude || !mapLatitude) refuse('请选择地理位置')
  db.landLeases.unshift({
    id: newId(), createBy: user.id, landLeaseContent, chineseAddress, mapLongitude: Number(mapLongitude), mapLatitude: Number(mapLatitude),
    ...readLease(landLeaseContent), isRelease: LeaseState.published, createTime: stamp(),
  })
})

const ownLease = ({ data, user, db }: Call<{ id?: string }>) =>
  db.landLeases.find(one => one.id === data.id && one.createBy === user.id) ?? refuse('只能修改自己发布的土地')

on(`POST ${leases}/edit`, call => {
  const lease = ownLease(call)
  const { isRelease } = call.data
  if (isRelease !== LeaseState.published && isRelease !== LeaseState.cancelled) return refuse('请选择发布或取消')
  lease.isRelease = isRelease
})

on(`DELETE ${leases}/delete`, call => {
  const { landLeases } = call.db
  landLeases.splice(landLeases.indexOf(ownLease(call)), 1)
})
