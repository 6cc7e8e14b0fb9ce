import { protocol } from '../core/protocol'

const cases = 'aftersalesorder/afterSalesOrders'

const afterSalesCase = `id orderId orderType afterSalesType afterSalesStatus refundStatus platformIntervention cargoSituation exchangeReason exchangeReasonText
  exchangeInstructions exchangePicture refundAmount applyQuantity productId cancelAfterOrderStatus createBy type returnTrackingNumber deliveryNoteNumber applyTime
  uDelete afterEvaluationScore afterEvaluationStatus`
const itsOrder = `businessLicenseName storeOwner affiliatedCompany companyId specificationImage agriculturalMaterialName formName specificationUnitPrice orderQuantity
  totalOrderPrice freightInsurance noReason materialId machineryName workTitle chineseAddress agriculturalMaterialsPhoto`

const application = `refundStatus afterSalesStatus afterSalesType agriculturalMaterialOrder cargoSituation createBy exchangeInstructions exchangePicture exchangeReason
  refundAmount cancelAfterOrderStatus type applyQuantity productId`
/** For a farm work or a hire. */
const workApplication = 'amount images phone workId workOrderId workStatus description'

protocol({
  [`GET ${cases}/exchangeReason`]: { answers: 'itemValue itemText' },
  [`POST ${cases}/addAfterSalesApp`]: { takes: application },
  'POST nongBankPay/AfterSalesDirectRefund': { takes: application },
  'POST sys/alipay/appRefund': { takes: `${application} outTradeNo refundReason` },
  [`GET ${cases}/queryServiceOrderInfo`]: { takes: 'createBy afterId orderType', answers: `${afterSalesCase} ${itsOrder}` },
  [`GET ${cases}/productOrdersListNew`]: {
    takes: 'createBy afterSalesType afterSalesStatus refundStatus pendingProcessing', answers: `${afterSalesCase} ${itsOrder}`,
  },
  [`POST ${cases}/edit`]: { takes: afterSalesCase },
  [`DELETE ${cases}/cancel`]: { takes: 'id' },
  [`DELETE ${cases}/delete`]: { takes: 'id' },

  'POST nmhzfarmwork/afterFarmwork/add': { takes: workApplication },
  'GET nmhzfarmwork/afterFarmwork/cancel': { takes: 'orderId' },
  'POST agriculturalmachineryinformation/afterMachine/add': { takes: workApplication },
  'GET agriculturalmachineryinformation/afterMachine/cancel': { takes: 'orderId' },
})
