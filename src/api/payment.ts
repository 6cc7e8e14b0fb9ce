import type { Bill } from '@/domain/bill'
import type { IdentityRecord, Recognition } from '@/domain/identity'
import { get, post } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

export const AccountList = get('paystatmentaccount/payStatmentAccount/queryBillList')
export const AuthenticatedIdCard = post<Recognition>('sys/common/AuthenticatedIdCard')
export const GetWeChatPayParamet = get('irrigation/waterCardRechargeOrder/GetWeChatPayParameters')
export const GetWeChatPayParameters = get('agricultural_material_order/agriculturalMaterialOrder/GetWeChatPayParameters')
export const PaymentCallback = post('irrigation/waterCardRechargeOrder/PaymentCallback')
export const SendMobileMessageForSubMer = get('payMerchantManagement/payMerchantManagement/SendMobileMessageForSubMer')
export const appTradeQuery = get('sys/alipay/appTradeQuery')
export const checkBalanceBySubMerId = get('wechat/wechatPayOrder/checkBalanceBySubMerId')
export const editMaterialOrder = post('agricultural_material_order/agriculturalMaterialOrder/edit')
export const getEntryStatus = get('sys/common/getEntryStatus')
export const getUserByWxOpenId = get<number, { wxOpenId: string }>('sys/user/getUserByWxOpenId')
/** A text of JSON with the WeChat user. */
export const getWxAccessToken = get<string, { code: string }>('wechat/miniProgram/getWxAccessToken')
export const identityList = get<PageResult<IdentityRecord>, { userId: string }>('jeecg-system/SysUserIdentity/sysUserIdentity/list')
export const merchantRefundA = post('wechat/withdrawalHistory/merchantRefundAmount')
/** A text of JSON with what the bank says. */
export const merchantRefundAmount = post<string>('nongBankPay/merchantRefundAmount')
export const merchantSynchronousConfirm = post('payMerchantManagement/payMerchantManagement/merchantSynchronousConfirm')
export const payAdd = post('payMerchantManagement/payMerchantManagement/add')
export const payList = get('payMerchantManagement/payMerchantManagement/list')
export const queryBillDetailsByOrder = get<Bill, { orderId: string; functionBlock: 'work' | 'machine'; orderStatus: number }>('paystatmentaccount/payStatmentAccount/queryBillDetailsByOrder')
export const queryById = get('paystatmentaccount/payStatmentAccount/queryBillDetails')
export const queryByOrderId = get('wechat/wechatPayOrder/queryByOrderId')
export const queryByUserId = get('payMerchantManagement/payMerchantManagement/queryByUserId')
export const subAccountBalance = get('nongBankPay/subAccountBalance')
export const weatherSubMerchantSettled = get('payMerchantManagement/payMerchantManagement/weatherSubMerchantSettled')
export const zfbPay = post('sys/alipay/appPay')

// No page calls these
export const VerificationCodeComparison = post('sms/BaiduSMS/VerificationCodeComparison')
export const getNongBankJSAPI = post('nongBankPay/getNongBankJSAPI')
export const isCorrectCode = get('payMerchantManagement/payMerchantManagement/isCorrectCode')
export const managementList = get('payMerchantManagement/payMerchantManagement/list')
export const merchantCertificateSubBank = post('payMerchantManagement/payMerchantManagement/merchantCertificateSubBank')
export const merchantOutPaymentRequest = post('nongBankPay/merchantOutPaymentRequest')
export const merchantQueryTrnxRecords = get('nongBankPay/merchantQueryTrnxRecords')
export const payMerchantEdit = post('payMerchantManagement/payMerchantManagement/edit')
export const payStatmentAccountqueryUserBillInfo = get('paystatmentaccount/payStatmentAccountqueryUserBillInfo')
export const queryIsEnter = get('payMerchantManagement/payMerchantManagement/queryIsEnter')
export const querySubMerTransDetail = get('nongBankPay/querySubMerTransDetail')
export const refundOrderAdd = post('unifyRefundOrder/add')
export const sendMessage = post('sms/BaiduSMS/sendMessage')
export const unifySingleOrderQuery = get('nongBankPay/unifySingleOrderQuery')
