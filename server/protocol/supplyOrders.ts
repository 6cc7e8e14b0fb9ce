import { protocol } from '../core/protocol'

const orders = 'agricultural_material_order/agriculturalMaterialOrder'

const order = `mainOrderId agriculturalOrderStatus deliveryType createTime timePayment deliveryTime transactionTime totalOrderPrice couponAmount freight payWay
  orderNotes amId amType agriculturalMaterialName formName specificationImage specificationUnitPrice orderQuantity addressNumber logisticsCompany trackingNumber
  evaluationStatus afterSalesStatus afterId platformIntervention cancelAfterOrderStatus`
const shop = 'businessLicenseName yearEmployment affiliatedCompany companyId enterpriseId enterpriseLogo noReason merAddress merLat merLng'

const refundRequest = 'receivedGoods reasonRefund receivedReasonRefund refundStage salesStage returnMethod refundMethod refundAmount refundReasonExplain'
const rating = 'evaluationStatus evaluationLabel evaluationContent evaluationChartView evaluationScore service_rating description_evaluation'

protocol({
  [`GET ${orders}/queryMyAgriculturalMaterialOrderList`]: {
    takes: 'userId ids',
    answers: 'orderId specificationImage agriculturalMaterialName formName orderQuantity totalOrderPrice expressFee createOrderTime agriculturalOrderStatus',
  },
  [`GET ${orders}/queryById`]: { takes: 'id', answers: order },
  [`GET ${orders}/queryOrderInfoById`]: {
    takes: 'orderId createBy',
    answers: `queryOrderInfoAndEnterpriseInfoById ${order} ${shop} createBy buyerOrSeller pickupCode
      queryBuyerInformation cargoReceiver contactInformation area detailedAddress`,
  },
  [`POST ${orders}/edit`]: {
    takes: `id mainOrderId userId agriculturalOrderStatus payWay actPayId logisticsCompany trackingNumber comCode ${refundRequest} ${rating}`,
  },
  [`GET ${orders}/queryRecommendByType`]: {
    takes: 'agriculturalMaterialType id',
    answers: 'materialId agriculturalMaterialsPhoto labelName agriculturalMaterialName serviceValue agriculturalMaterialPrice itemText originalPrice pageView',
  },
  'GET agriculturalmaterial/agriculturalMaterialSnapshot/queryByOrderId': {
    takes: 'orderId',
    answers: `agriculturalMaterialsPhoto detailedDiagram specificationUnitPrice dwName agriculturalMaterialName registeredAddress specificationImage formName
      startingSalesQuantity enterpriseLogo avatar affiliatedCompany businessLicenseName realName numberFollowers`,
  },
})
