import { protocol } from '../core/protocol'

const bill = 'id billStatus payerId payAmount collectAmount refundAmount drawalPrice createTime isRefundMerchant'

protocol({
  'GET paystatmentaccount/payStatmentAccount/queryBillList': {
    takes: 'createBy income payOut payTime payRole collectionRole', answers: `${bill} Income Expenditure UnsettledAmount`,
  },
  'GET paystatmentaccount/payStatmentAccount/queryBillDetails': { takes: 'billId', answers: 'avatar PayeeName PayWay PayeeFullName TransactionNo' },
  'GET paystatmentaccount/payStatmentAccount/queryBillDetailsByOrder': { takes: 'orderId functionBlock orderStatus', answers: bill },
  'GET wechat/wechatPayOrder/checkBalanceBySubMerId': { takes: 'userId', answers: 'available_amount pending_amount' },
  'GET payMerchantManagement/payMerchantManagement/queryByUserId': { takes: 'userId', answers: 'subMerId bankName account' },
  'GET nongBankPay/subAccountBalance': { takes: 'subMerType', answers: 'tip WithdrawalInfo CardNumber' },
  'POST wechat/withdrawalHistory/merchantRefundAmount': { takes: 'sub_mchid amount' },
})
