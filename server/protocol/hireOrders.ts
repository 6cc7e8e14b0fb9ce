/*
 * Declares the requests for hiring a machine: placing an order, listing orders, reading one,
 * changing it and reading the machine as it was kept for an order. An order can carry farm
 * supplies along, whose fields are in `carriedSupply`. The field lists for the machine and its
 * seller come from `./machines`, so a change there also changes a reply here.
 */
import { protocol } from '../core/protocol'
import { machine, seller } from './machines'

const orders = 'agriculturalmachineryorders/agriculturalMachineryOrders'

/**
 * Used in the details of an order and in a new order, so both name a carried supply's fields
 * alike.
 */
const carriedSupply = 'productId specId price tradeName formName specificationImage createBy sellerId'

protocol(`GET ${orders}/queryOrderListAndDetail`, {
  takes: 'userId ids',
  answers: 'id machineryName workPhoto chineseAddress createTime totalOrderPrice plotSize businessLicenseName orderStatus',
})
// `machineryCarryingAgriculturalOrdersList` is followed by the names of its entries, in the same
// flat list as the order's own.
protocol(`GET ${orders}/queryOrderDetail`, {
  takes: 'orderId',
  answers: `id orderStatus evaluationStatus orderPersonId publisherId userId realName telephoneContact phone orderContact orderTelephone
    machineryId machineryName hostPicture rentalUnitPrice chineseAddress plotSize cropType orderWorkload startTime workHours totalOrderPrice couponAmount
    createTime paymentTime payWay workTime finishTime machineryCarryingAgriculturalOrdersList ${carriedSupply}`,
})
// A shorter view of an order, which calls the key `orderId` where the details above have `id`.
protocol(`GET ${orders}/queryAgrMachineryOrderDetaiAppById`, {
  takes: 'orderId',
  answers: `orderId orderStatus orderPersonId orderTelephone machineryName hostPicture chineseAddress plotSize
    totalOrderPrice couponAmount placeOrderTime workTime finishTime`,
})
protocol('GET agriculturalmachineryinformation/agriculturalMachinerySnapshot/queryByOrderId', { takes: 'orderId', answers: `${machine} ${seller}` })
// `createBy` and `sellerId` occur twice: once for the order itself and once through
// `carriedSupply`. The name before it is without the `List` that ends it in the details above.
protocol(`POST ${orders}/addAgriculturalMachinery`, {
  takes: `id machineryId createBy sellerId orderContact orderTelephone startTime immediatelyDepart parcelId chineseAddress plotLatitude plotLongitude plotSize
    cropType orderWorkload unitPrice totalOrderPrice originalPrice couponId couponAmount couponRecId activityId orderStatus operate
    evaluationScore evaluationLabel evaluationContent evaluationChartView createTime updateBy updateTime sysOrgCode
    machineryCarryingAgriculturalOrders ${carriedSupply}`,
})
// Covers payment, refund, completion and rating in one request; the machine, the place and the
// price are not among its fields.
protocol(`POST ${orders}/edit`, {
  takes: `id userId orderStatus payWay refundAmount refundStatus finishTime
    evaluationStatus evaluationScore evaluationLabel evaluationContent evaluationChartView evaluationTime`,
})
// The fields of a product come first, then `agriculturalMaterialSpecificationsList` and the names
// that describe its specifications.
protocol('GET agricultural_material_information/agriculturalMaterialInformation/selectListByIds', {
  takes: 'ids',
  answers: `id agriculturalMaterialName agriculturalMaterialsPhoto createBy agriculturalMaterialSpecificationsList
    agriculturalMeansProduction formName specificationUnitPrice startingSalesQuantity currentInventory inventoryStatus specificationImage`,
})
