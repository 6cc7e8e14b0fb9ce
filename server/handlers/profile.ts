import type { UserProfile } from '../../src/domain/user'
import { changedOnClosing } from '../core/closing'
import { type OpenCall, onOpen } from '../core/on'
import { seed, stamp } from '../core/village'
import { isOperator } from '../seed/users'

interface Share {
  infoNo: string
  resourceType: string
  wxShareType: string
  /** who shared; empty for a visitor */
  createBy: string
  createTime: string
}

declare module '../core/village' {
  interface Village {
    shares: Share[]
  }
}

seed('shares', () => [])
changedOnClosing('shares', { createBy: '' })

// The assistant asks for a visitor's profile too
onOpen<{ userId?: string }>('GET sys/user/getUserProfile', ({ data, user, db }): UserProfile => {
  const person = db.users.find(one => one.id === data.userId)
  if (!person) return {}
  const { realname, avatar, verified } = person
  const sysUser = { identity: verified ? '已认证' : '未认证', realname, avatar, authStatus: verified ? '1' : '0' } as const
  // The rest is for the person alone
  if (person !== user) return { sysUser }

  return {
    sysUser,
    permission: isOperator(person),
    deviceManage: db.irrigationAreas.some(one => one.admin === person.id),
    mySmartFarmland: [{ totalPlotSize: 0, totalCropType: 0 }],
    statistics: { like: 0, collect: 0, footprint: 0, followWithInterest: 0, couponNumber: 0 },
  }
})

onOpen('GET livechat/chatList/queryUnread', ({ user, db }) => (user && db.unread.get(user.id)) ?? 0)

function keepShare({ user, db }: OpenCall, infoNo = '', resourceType = '', wxShareType = '') {
  db.shares.push({ infoNo, resourceType, wxShareType, createBy: user?.id ?? '', createTime: stamp() })
}

onOpen('POST wxshare/WxShareController/add', call => keepShare(call, call.data.infoNo, call.data.resourceType, call.data.wxShareType))
onOpen('POST information_sharing/informationSharing/add', call =>
  keepShare(call, call.data.informationNumber, 'information', call.data.sharingChannels))
