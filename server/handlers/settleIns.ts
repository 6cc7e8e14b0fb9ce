import type { SettleInStates } from '../../src/domain/merchant'
import { onOpen } from '../core/on'
import type { SettleIn } from '../seed/settleIns'

const noApplication = 6

onOpen('GET payMerchantManagement/payMerchantManagement/weatherSubMerchantSettled', ({ user, db }): SettleInStates => {
  const stateOf = (kind: SettleIn['subMerType']) =>
    db.settleIns.find(one => one.createBy === user?.id && one.subMerType === kind)?.examineStatus ?? noApplication
  return {
    Identity: user?.verified ? '已认证' : '请先完成实名认证',
    MerchantPerson: stateOf(1), MerchantBusiness: stateOf(3), MerchantCompany: stateOf(2),
  }
})
