import type { PublicProfile, UserProfile } from '../../src/domain/user'
import { type PublicCall, onPublic } from '../core/on'
import { stamp } from '../core/database'
import { couponsOf } from '../rules/coupons'
import { isOperator } from '../rules/operators'
import { markCounts } from '../rules/ownMarks'
import { publicPerson } from '../rules/people'
import { worksPublished } from '../rules/works'

// The assistant also sends this request for visitors, who get an empty profile
onPublic('GET sys/user/getUserProfile', ({ data, user, db }): UserProfile => {
  const person = db.users.find(one => one.id === data.userId)
  if (!person) return {}
  const { realname, avatar, verified } = person
  const sysUser = { identity: verified ? '已认证' : '未认证', realname, avatar, authStatus: verified ? '1' : '0' } as const
  // The rest is private
  if (person !== user) return { sysUser }
  const plots = db.plots.filter(one => one.createBy === person.id)

  return {
    sysUser,
    permission: isOperator(person),
    deviceManage: db.irrigationAreas.some(one => one.admin === person.id),
    mySmartFarmland: [{ totalPlotSize: plots.reduce((sum, one) => sum + Number(one.plotSize), 0), totalCropType: new Set(plots.map(one => one.cropType)).size }],
    statistics: { ...markCounts(db, person), couponNumber: couponsOf(db, person).length },
  }
})

onPublic('GET sys/user/userById', ({ data, db }): PublicProfile => {
  const person = publicPerson(db, data.userId)
  const operatingName = db.enterprises.find(one => one.createBy === person.id)?.businessLicenseName ?? ''
  return { ...person, operatingName, totalNumber: worksPublished(db, person.id) }
})

function addShare({ user, db }: PublicCall, infoNo = '', resourceType = '', wxShareType = '') {
  db.shares.push({ infoNo, resourceType, wxShareType, createBy: user?.id ?? '', createTime: stamp() })
}

onPublic('POST wxshare/WxShareController/add', call => addShare(call, call.data.infoNo, call.data.resourceType, call.data.wxShareType))
onPublic('POST information_sharing/informationSharing/add', call =>
  addShare(call, call.data.informationNumber, 'information', call.data.sharingChannels))
