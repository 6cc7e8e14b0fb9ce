import { byItself, get, getNumber, onlyByTap, post, postText } from '@/utils/operation'

export const AccountList = get('paystatmentaccount/payStatmentAccount/queryBillList')
export { AuthenticatedIdCard } from './accountSecurity'
export const GetWeChatPayParamet = get('irrigation/waterCardRechargeOrder/GetWeChatPayParameters', onlyByTap)
export const GetWeChatPayParameters = get('agricultural_material_order/agriculturalMaterialOrder/GetWeChatPayParameters', onlyByTap)
/** Reports a paid recharge, which adds the sum to the water card. */
export const PaymentCallback = post('irrigation/waterCardRechargeOrder/PaymentCallback', byItself)
/** Returns the state of a payment at Alipay. */
export const appTradeQuery = get('sys/alipay/appTradeQuery', byItself)
export const checkBalanceBySubMerId = get('wechat/wechatPayOrder/checkBalanceBySubMerId')
/** `id` can contain several ids, joined by ",". */
export const editMaterialOrder = post('agricultural_material_order/agriculturalMaterialOrder/edit', byItself)
/** A field is empty if the payee doesn't accept that kind of payment. */
export const getEntryStatus = get('sys/common/getEntryStatus')
export const getUserByWxOpenId = getNumber('sys/user/getUserByWxOpenId')
/** Returns the WeChat user as JSON. */
export const getWxAccessToken = get('wechat/miniProgram/getWxAccessToken', onlyByTap)
export const identityList = get('jeecg-system/SysUserIdentity/sysUserIdentity/list')
/** Withdraws an amount in fen. Returns a message for the user. */
export const merchantRefundA = postText('wechat/withdrawalHistory/merchantRefundAmount')
/** Returns the bank's answer as JSON. */
export const merchantRefundAmount = post('nongBankPay/merchantRefundAmount')
/** Expects full addresses of pictures. Returns the bank's answer, see `bankMessage`. */
export const merchantSynchronousConfirm = post('payMerchantManagement/payMerchantManagement/merchantSynchronousConfirm')
/** Submits an application to the bank. Returns the bank's answer, see `bankMessage`. */
export const payAdd = post('payMerchantManagement/payMerchantManagement/add')
export const payList = get('payMerchantManagement/payMerchantManagement/list')
const billOfOrder = 'paystatmentaccount/payStatmentAccount/queryBillDetailsByOrder'
const billDetails = 'paystatmentaccount/payStatmentAccount/queryBillDetails'
export const queryBillDetailsByOrder = get(billOfOrder)
export const queryById = get(billDetails)
/** The same for a page that looks for the bill by itself, because an order may have none. */
export const queryBillIfAny = get(billOfOrder, byItself)
export const queryByIdIfAny = get(billDetails, byItself)
/** Returns the state of a payment at WeChat. `id` is what was sent as `mainOrderId`. */
export const queryByOrderId = get('wechat/wechatPayOrder/queryByOrderId', byItself)
export const queryByUserId = get('payMerchantManagement/payMerchantManagement/queryByUserId')
/** Reports a hire order that was paid with Alipay. */
export const reportPaidHire = post('agriculturalmachineryorders/agriculturalMachineryOrders/edit', byItself)
/** The app only reads the `tip`, a text about the user's bank account. */
export const subAccountBalance = get('nongBankPay/subAccountBalance')
export const weatherSubMerchantSettled = get('payMerchantManagement/payMerchantManagement/weatherSubMerchantSettled')
/** Returns the order as a text that is signed for Alipay. `orderNo` can contain several ids, joined by ",". */
export const zfbPay = post('sys/alipay/appPay')
