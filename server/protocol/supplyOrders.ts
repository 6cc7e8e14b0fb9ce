import { protocol } from '../core/protocol'

const orders = 'agricultural_material_order/agriculturalMaterialOrder'

const order = `mainOrderId agriculturalOrderStatus deliveryType createTime timePayment deliveryTime transactionTime totalOrderPrice freight payWay
  orderNotes amId agriculturalMaterialName formName specificationImage specificationUnitPrice orderQuantity addressNumber logisticsCompany trackingNumber
  evaluationStatus afterId`
const shop = 'businessLicenseName yearEmployment affiliatedCompany companyId enterpriseId enterpriseLogo noReason merAddress merLat merLng'

const refundRequest = 'receivedGoods reasonRefund receivedReasonRefund refundStage salesStage returnMethod refundMethod refundAmount refundReasonExplain'
const rating = 'evaluationStatus evaluationLabel evaluationContent evaluationChartView evaluationScore service_rating description_evaluation'

protocol(`GET ${orders}/queryMyAgriculturalMaterialOrderList`, {
  takes: 'userId ids',
  answers: 'orderId specificationImage agriculturalMaterialName formName orderQuantity totalOrderPrice expressFee createOrderTime agriculturalOrderStatus',
})
protocol(`GET ${orders}/queryById`, { takes: 'id', answers: order })
protocol(`GET ${orders}/queryOrderInfoById`, {
  takes: 'orderId createBy',
  answers: `queryOrderInfoAndEnterpriseInfoById ${order} ${shop} amType couponAmount createBy buyerOrSeller pickupCode
    afterSalesStatus platformIntervention cancelAfterOrderStatus
    queryBuyerInformation cargoReceiver contactInformation area detailedAddress`,
})
protocol(`POST ${orders}/edit`, {
  takes: `id mainOrderId userId agriculturalOrderStatus payWay actPayId logisticsCompany trackingNumber comCode ${refundRequest} ${rating}`,
})
protocol(`GET ${orders}/queryRecommendByType`, {
  takes: 'agriculturalMaterialType id',
  answers: 'materialId agriculturalMaterialsPhoto labelName agriculturalMaterialName serviceValue agriculturalMaterialPrice itemText originalPrice pageView',
})
protocol('GET agriculturalmaterial/agriculturalMaterialSnapshot/queryByOrderId', {
  takes: 'orderId',
  answers: `agriculturalMaterialsPhoto detailedDiagram specificationUnitPrice dwName agriculturalMaterialName registeredAddress specificationImage formName
    startingSalesQuantity enterpriseLogo avatar affiliatedCompany businessLicenseName realName numberFollowers`,
})
