import type { Amount } from '@/domain/money'
import type { Bill, BillDetail, BillList, PaidBy, SettlementAccount, WalletBalance } from '@/domain/bill'
import type { IdentityRecord } from '@/domain/identity'
import type { BaseFormData, MerchantKind, PayMerchant, SettleInStates } from '@/domain/merchant'
import type { SupplyOrderState } from '@/domain/supplyOrder'
import { get, getNumber, onlyByTap, post } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

type Paid = 'goods' | 'machine' | 'work' | 'WaterCard'
/** With what the phone starts a payment at WeChat. */
export interface WechatParameters { appId: string; nonceStr: string; prepay_id: string; timestamp: string; signature: string }

export const AccountList = get<BillList, { createBy: string; income: 1 | ''; payOut: 1 | ''; payTime: string } & Record<'payRole' | 'collectionRole', 'person' | 'company'>>('paystatmentaccount/payStatmentAccount/queryBillList')
export { AuthenticatedIdCard } from './accountSecurity'
export const GetWeChatPayParamet = get<WechatParameters, { mainOrderId: string; type: 'WaterCard' }>('irrigation/waterCardRechargeOrder/GetWeChatPayParameters', onlyByTap)
export const GetWeChatPayParameters = get<WechatParameters, { mainOrderId: string; type: Paid; orderId?: string }>('agricultural_material_order/agriculturalMaterialOrder/GetWeChatPayParameters', onlyByTap)
/** Tells of a paid recharge; the server knows of it already. */
export const PaymentCallback = post<unknown, { id: string; payWay: PaidBy }>('irrigation/waterCardRechargeOrder/PaymentCallback')
/** The trade's state at Alipay. */
export const appTradeQuery = get<string, { outTradeNo: string }>('sys/alipay/appTradeQuery')
export const checkBalanceBySubMerId = get<WalletBalance, { userId: string }>('wechat/wechatPayOrder/checkBalanceBySubMerId')
/** Ids may be several, joined by ",". */
export const editMaterialOrder = post<unknown, { id: string; mainOrderId: string; agriculturalOrderStatus: SupplyOrderState.paid; actPayId: string; payWay: PaidBy.alipay }>('agricultural_material_order/agriculturalMaterialOrder/edit')
/** Each is empty where the payee has not opened that way. */
export const getEntryStatus = get<{ wx?: unknown; zfb?: unknown }, { userId?: string }>('sys/common/getEntryStatus')
export const getUserByWxOpenId = getNumber<number, { wxOpenId: string }>('sys/user/getUserByWxOpenId')
/** A text of JSON with the WeChat user. */
export const getWxAccessToken = get<string, { code: string }>('wechat/miniProgram/getWxAccessToken')
export const identityList = get<PageResult<IdentityRecord>, { userId: string }>('jeecg-system/SysUserIdentity/sysUserIdentity/list')
/** Takes so many fen out; answers a text for the person. */
export const merchantRefundA = post<string, { sub_mchid?: string; amount: Amount }>('wechat/withdrawalHistory/merchantRefundAmount')
/** A text of JSON with what the bank says. */
export const merchantRefundAmount = post<string>('nongBankPay/merchantRefundAmount')
/** The pictures go as full addresses. Answers the bank's reply, see `bankMessage`. */
export const merchantSynchronousConfirm = post<string, {
  subMerId: string
  account: string
  verificationCode: string
  randomAmount?: string
  certificateMap: Partial<Record<'CardFront' | 'CardOpposite' | 'BusinessLicense' | 'Evidence', string>>
}>('payMerchantManagement/payMerchantManagement/merchantSynchronousConfirm')
/** Hands an application to the bank. Answers the bank's reply, see `bankMessage`. */
export const payAdd = post<string, BaseFormData>('payMerchantManagement/payMerchantManagement/add')
/** `examineStatus` 3: only those that wait for their confirmation */
export const payList = get<PageResult<PayMerchant>, { createBy: string; subMerType: MerchantKind; examineStatus?: 3 }>('payMerchantManagement/payMerchantManagement/list')
export const queryBillDetailsByOrder = get<Bill, { orderId: string; functionBlock: 'work' | 'machine'; orderStatus: number }>('paystatmentaccount/payStatmentAccount/queryBillDetailsByOrder')
export const queryById = get<BillDetail, { billId: string }>('paystatmentaccount/payStatmentAccount/queryBillDetails')
/** The trade's state at WeChat, by the id that was paid. */
export const queryByOrderId = get<string, { id: string }>('wechat/wechatPayOrder/queryByOrderId')
export const queryByUserId = get<SettlementAccount, { userId: string }>('payMerchantManagement/payMerchantManagement/queryByUserId')
export const subAccountBalance = get<{ tip?: string }, { subMerType: 'person' | 'company' }>('nongBankPay/subAccountBalance')
export const weatherSubMerchantSettled = get<SettleInStates, never>('payMerchantManagement/payMerchantManagement/weatherSubMerchantSettled')
/** Answers the order as a text, signed for Alipay. `orderNo` may hold several ids joined by ",". */
export const zfbPay = post<string, { orderNo: string; totalAmount: number | string; orderType: Paid }>('sys/alipay/appPay')
