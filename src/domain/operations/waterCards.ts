/*
 * Types the requests for water cards, their recharges and their irrigation runs. The recharge list
 * by `createTime` is asked for in pages, yet answers a plain array instead of a `PageResult`.
 */
import type { Channel, PaidBy } from '../payChannel'
import type { IrrigationRun, Recharge, RechargeForm, RunState, WaterCard } from '../waterCard'

declare module '../operation' {
  // In the answer of `queryIsEnterByAreaKey` a channel may be missing and its value is `unknown`,
  // so callers have to test it before use.
  interface Operations {
    'POST irrigation/waterCardRechargeOrder/PaymentCallback': { takes: { id: string; payWay: PaidBy } }
    'PUT irrigation/irrigationUseRecord/closeOrder': { takes: { id: string } }
    'GET irrigation/waterCardRechargeOrder/getBywaterCardNum': { takes: { waterCardNum: string }; answers: Recharge[] }
    'GET irrigation/waterCardManagement/queryByUserId': { answers: WaterCard }
    'GET irrigation/irrigationUseRecord/queryByWaterCardNum': { takes: { waterCardNum: string; status: RunState }; answers: IrrigationRun[] }
    'GET payMerchantManagement/payMerchantManagement/queryIsEnterByAreaKey': { takes: { areaKey: string }; answers: { [K in Channel]?: unknown } }
    'GET irrigation/waterCardRechargeOrder/selectListByAdminCard': { takes: { createTime: string } & PageAsked; answers: Recharge[] }
    'POST irrigation/waterCardRechargeOrder/add': { takes: RechargeForm; answers: string }
  }
}
