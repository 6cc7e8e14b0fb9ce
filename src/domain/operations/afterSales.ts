import type { AfterSalesCase, CaseFilter, CaseForm, WorkCaseForm } from '../afterSales'
import type { DictionaryEntry } from '../dictionary'
import type { Amount } from '../money'

/** What the buyer changes of an open case, or with a rating or a deletion of an ended one. */
interface CaseChange extends Partial<Pick<
  AfterSalesCase,
  | 'afterSalesStatus' | 'afterSalesType' | 'cargoSituation' | 'exchangeInstructions' | 'exchangePicture' | 'returnTrackingNumber'
  | 'afterEvaluationScore' | 'afterEvaluationStatus'
>> {
  id: string
  deliveryNoteNumber?: string
  uDelete?: 'Y'
}

declare module '../operation' {
  interface Operations {
    'POST nmhzfarmwork/afterFarmwork/add': { takes: WorkCaseForm }
    'GET nmhzfarmwork/afterFarmwork/cancel': { takes: { orderId: string } }
    'GET agriculturalmachineryinformation/afterMachine/cancel': { takes: { orderId: string } }
    'POST nongBankPay/AfterSalesDirectRefund': { takes: CaseForm; answers: string }
    'POST agriculturalmachineryinformation/afterMachine/add': { takes: WorkCaseForm }
    'POST aftersalesorder/afterSalesOrders/addAfterSalesApp': { takes: CaseForm; answers: string }
    'DELETE aftersalesorder/afterSalesOrders/cancel': { takes: { id: string } }
    'POST aftersalesorder/afterSalesOrders/edit': { takes: CaseChange }
    'POST sys/alipay/appRefund': {
      takes: CaseForm | { refundAmount: Amount; outTradeNo: string; refundReason: string; exchangeReason: string; agriculturalMaterialOrder: string }
      answers: string
    }
    'GET aftersalesorder/afterSalesOrders/exchangeReason': { answers: Omit<DictionaryEntry, 'description'>[] }
    'DELETE aftersalesorder/afterSalesOrders/delete': { takes: { id: string } }
    'GET aftersalesorder/afterSalesOrders/productOrdersListNew': { takes: CaseFilter & PageAsked; answers: AfterSalesCase[] }
    'GET aftersalesorder/afterSalesOrders/queryServiceOrderInfo': { takes: { createBy: string; afterId: string; orderType: string }; answers: AfterSalesCase }
  }
}
