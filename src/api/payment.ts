import type { Amount } from '@/domain/money'
import type { Bill, BillDetail, BillList, SettlementAccount, WalletBalance } from '@/domain/bill'
import type { HireState } from '@/domain/hireOrder'
import type { VerifiedIdentity } from '@/domain/identity'
import type { BaseFormData, MerchantKind, PayMerchant, SettleInState, SettleInStates } from '@/domain/merchant'
import type { Channel, PaidBy } from '@/domain/payChannel'
import type { SupplyOrderState } from '@/domain/supplyOrder'
import { byItself, get, getNumber, onlyByTap, post, postText } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

type Paid = 'goods' | 'machine' | 'work' | 'WaterCard'
/** parameters with which the phone starts a WeChat payment */
export interface WechatParameters { appId: string; nonceStr: string; prepay_id: string; timestamp: string; signature: string }

export const AccountList = get<BillList, { createBy: string; income: 1 | ''; payOut: 1 | ''; payTime: string } & Record<'payRole' | 'collectionRole', 'person' | 'company'>>('paystatmentaccount/payStatmentAccount/queryBillList')
export { AuthenticatedIdCard } from './accountSecurity'
export const GetWeChatPayParamet = get<WechatParameters, { mainOrderId: string; type: 'WaterCard' }>('irrigation/waterCardRechargeOrder/GetWeChatPayParameters', onlyByTap)
export const GetWeChatPayParameters = get<WechatParameters, { mainOrderId: string; type: Paid }>('agricultural_material_order/agriculturalMaterialOrder/GetWeChatPayParameters', onlyByTap)
/** Reports a paid recharge, which adds the sum to the water card. */
export const PaymentCallback = post<unknown, { id: string; payWay: PaidBy }>('irrigation/waterCardRechargeOrder/PaymentCallback', byItself)
/** Returns the state of a payment at Alipay. */
export const appTradeQuery = get<string, { outTradeNo: string }>('sys/alipay/appTradeQuery', byItself)
export const checkBalanceBySubMerId = get<WalletBalance, { userId: string }>('wechat/wechatPayOrder/checkBalanceBySubMerId')
/** `id` can contain several ids, joined by ",". */
export const editMaterialOrder = post<unknown, { id: string; mainOrderId: string; agriculturalOrderStatus: SupplyOrderState.paid; actPayId: string; payWay: PaidBy }>('agricultural_material_order/agriculturalMaterialOrder/edit', byItself)
/** A field is empty if the payee doesn't accept that kind of payment. */
export const getEntryStatus = get<{ [K in Channel]?: unknown }, { userId: string }>('sys/common/getEntryStatus')
export const getUserByWxOpenId = getNumber<number, { wxOpenId: string }>('sys/user/getUserByWxOpenId')
/** Returns the WeChat user as JSON. */
export const getWxAccessToken = get<string, { code: string }>('wechat/miniProgram/getWxAccessToken', onlyByTap)
export const identityList = get<PageResult<VerifiedIdentity>, { userId: string }>('jeecg-system/SysUserIdentity/sysUserIdentity/list')
/** Withdraws an amount in fen. Returns a message for the user. */
export const merchantRefundA = postText<{ sub_mchid?: string; amount: Amount }>('wechat/withdrawalHistory/merchantRefundAmount')
/** Returns the bank's answer as JSON. */
export const merchantRefundAmount = post<string>('nongBankPay/merchantRefundAmount')
/** Expects full addresses of pictures. Returns the bank's answer, see `bankMessage`. */
export const merchantSynchronousConfirm = post<string, {
  subMerId: string
  account: string
  verificationCode: string
  randomAmount?: string
  certificateMap: Partial<Record<'CardFront' | 'CardOpposite' | 'BusinessLicense' | 'Evidence', string>>
}>('payMerchantManagement/payMerchantManagement/merchantSynchronousConfirm')
/** Submits an application to the bank. Returns the bank's answer, see `bankMessage`. */
export const payAdd = post<string, BaseFormData>('payMerchantManagement/payMerchantManagement/add')
export const payList = get<PageResult<PayMerchant>, { createBy: string; subMerType: MerchantKind; examineStatus?: SettleInState }>('payMerchantManagement/payMerchantManagement/list')
interface BillAsked { orderId: string; functionBlock: 'work' | 'machine'; orderStatus: number }
const billOfOrder = 'paystatmentaccount/payStatmentAccount/queryBillDetailsByOrder'
const billDetails = 'paystatmentaccount/payStatmentAccount/queryBillDetails'
export const queryBillDetailsByOrder = get<Bill, BillAsked>(billOfOrder)
export const queryById = get<BillDetail, { billId: string }>(billDetails)
/** The same for a page that looks for the bill by itself, because an order may have none. */
export const queryBillIfAny = get<Bill, BillAsked>(billOfOrder, byItself)
export const queryByIdIfAny = get<BillDetail, { billId: string }>(billDetails, byItself)
/** Returns the state of a payment at WeChat. `id` is what was sent as `mainOrderId`. */
export const queryByOrderId = get<string, { id: string }>('wechat/wechatPayOrder/queryByOrderId', byItself)
export const queryByUserId = get<SettlementAccount, { userId: string }>('payMerchantManagement/payMerchantManagement/queryByUserId')
/** Reports a hire order that was paid with Alipay. */
export const reportPaidHire = post<unknown, { id: string; orderStatus: HireState.paid; payWay: PaidBy }>('agriculturalmachineryorders/agriculturalMachineryOrders/edit', byItself)
export const subAccountBalance = get<{ tip?: string }, { subMerType: 'person' | 'company' }>('nongBankPay/subAccountBalance')
export const weatherSubMerchantSettled = get<SettleInStates, never>('payMerchantManagement/payMerchantManagement/weatherSubMerchantSettled')
/** Returns the order as a text that is signed for Alipay. `orderNo` can contain several ids, joined by ",". */
export const zfbPay = post<string, { orderNo: string; totalAmount: number | string; orderType: Paid }>('sys/alipay/appPay')
