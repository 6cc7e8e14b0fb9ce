import type { Bill, BillDetail, BillList, SettlementAccount, WalletBalance } from '../bill'
import type { Amount } from '../money'

interface BillAsked { orderId: string; functionBlock: 'work' | 'machine'; orderStatus: number }

declare module '../operation' {
  interface Operations {
    'GET paystatmentaccount/payStatmentAccount/queryBillList': {
      takes: { createBy: string; income: 1 | ''; payOut: 1 | ''; payTime: string } & Record<'payRole' | 'collectionRole', 'person' | 'company'>
      answers: BillList
    }
    'GET wechat/wechatPayOrder/checkBalanceBySubMerId': { takes: { userId: string }; answers: WalletBalance }
    'POST wechat/withdrawalHistory/merchantRefundAmount': { takes: { sub_mchid?: string; amount: Amount }; answers: string }
    'GET paystatmentaccount/payStatmentAccount/queryBillDetailsByOrder': { takes: BillAsked; answers: Bill }
    'GET paystatmentaccount/payStatmentAccount/queryBillDetails': { takes: { billId: string }; answers: BillDetail }
    'GET payMerchantManagement/payMerchantManagement/queryByUserId': { takes: { userId: string }; answers: SettlementAccount }
    'GET nongBankPay/subAccountBalance': { takes: { subMerType: 'person' | 'company' }; answers: { tip?: string } }
  }
}
