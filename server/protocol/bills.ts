/*
 * Declares the requests for a user's bills, balances and withdrawals. `bill` describes one bill,
 * both in the list and when it is looked up by its order.
 */
import { protocol } from '../core/protocol'

const bill = 'id billStatus payerId payAmount collectAmount refundAmount drawalPrice createTime isRefundMerchant'

// Adds `Income` and `Expenditure` to the names of a bill, in the same flat list; their capitals
// are part of the names.
protocol('GET paystatmentaccount/payStatmentAccount/queryBillList', {
  takes: 'createBy income payOut payTime payRole collectionRole', answers: `${bill} Income Expenditure`,
})
// Doesn't use `bill`: the reply has just these five names, none of which is in `bill`.
protocol('GET paystatmentaccount/payStatmentAccount/queryBillDetails', { takes: 'billId', answers: 'avatar PayeeName PayWay PayeeFullName TransactionNo' })
protocol('GET paystatmentaccount/payStatmentAccount/queryBillDetailsByOrder', { takes: 'orderId functionBlock orderStatus', answers: bill })
protocol('GET wechat/wechatPayOrder/checkBalanceBySubMerId', { takes: 'userId', answers: 'available_amount pending_amount' })
protocol('GET payMerchantManagement/payMerchantManagement/queryByUserId', { takes: 'userId', answers: 'subMerId bankName account' })
protocol('GET nongBankPay/subAccountBalance', { takes: 'subMerType', answers: 'tip' })
protocol('POST wechat/withdrawalHistory/merchantRefundAmount', { takes: 'sub_mchid amount' })
