/*
 * Declares the requests for after-sales cases: applying, refunding, listing, editing, cancelling
 * and deleting. Orders for goods go through the paths under `cases`, while farm works and machine
 * hires have an add and a cancel request of their own. The constants hold field lists that several
 * requests share.
 */
import { protocol } from '../core/protocol'

const cases = 'aftersalesorder/afterSalesOrders'

/**
 * The line break and indentation inside the template are part of the text, so names are separated
 * by any run of whitespace, not by exactly one space.
 */
const afterSalesCase = `id orderId orderType afterSalesType afterSalesStatus refundStatus platformIntervention cargoSituation exchangeReason exchangeReasonText
  exchangeInstructions exchangePicture refundAmount applyQuantity returnTrackingNumber applyTime afterEvaluationScore afterEvaluationStatus`
/**
 * Names for goods, machines and farm works stand together here (`materialId`, `machineryName`,
 * `workTitle`), so one reply shape covers the different kinds of order.
 */
const itsOrder = `businessLicenseName storeOwner affiliatedCompany companyId specificationImage agriculturalMaterialName formName specificationUnitPrice orderQuantity
  totalOrderPrice freightInsurance noReason materialId machineryName workTitle chineseAddress agriculturalMaterialsPhoto`

/**
 * Three requests take this list, so a name added here is added to the plain application and to
 * both refund requests.
 */
const application = `refundStatus afterSalesStatus afterSalesType agriculturalMaterialOrder cargoSituation createBy exchangeInstructions exchangePicture exchangeReason
  refundAmount cancelAfterOrderStatus type applyQuantity productId`
/** For a farm work or a hire. */
const workApplication = 'amount images phone workId workOrderId workStatus description'

protocol(`GET ${cases}/exchangeReason`, { answers: 'itemValue itemText' })
protocol(`POST ${cases}/addAfterSalesApp`, { takes: application })
protocol('POST nongBankPay/AfterSalesDirectRefund', { takes: application })
protocol('POST sys/alipay/appRefund', { takes: `${application} outTradeNo refundReason` })
protocol(`GET ${cases}/queryServiceOrderInfo`, { takes: 'createBy afterId orderType', answers: `${afterSalesCase} ${itsOrder}` })
// Has the same reply fields as the single case above, so a list entry can carry as much as the
// details do.
protocol(`GET ${cases}/productOrdersListNew`, {
  takes: 'createBy afterSalesType afterSalesStatus refundStatus pendingProcessing', answers: `${afterSalesCase} ${itsOrder}`,
})
protocol(`POST ${cases}/edit`, {
  takes: `id afterSalesStatus afterSalesType cargoSituation exchangeInstructions exchangePicture returnTrackingNumber deliveryNoteNumber uDelete
    afterEvaluationScore afterEvaluationStatus`,
})
protocol(`DELETE ${cases}/cancel`, { takes: 'id' })
protocol(`DELETE ${cases}/delete`, { takes: 'id' })

protocol('POST nmhzfarmwork/afterFarmwork/add', { takes: workApplication })
protocol('GET nmhzfarmwork/afterFarmwork/cancel', { takes: 'orderId' })
protocol('POST agriculturalmachineryinformation/afterMachine/add', { takes: workApplication })
protocol('GET agriculturalmachineryinformation/afterMachine/cancel', { takes: 'orderId' })
