import { protocol } from '../core/protocol'

const enrolment = `id orderId oederId farmWorkNumber realName avatar workingCondition workTitle chineseAddress workQuotation workloadMu workloadUnit createTime
  peopleNumber industryProfession industryRequired evaluationStateLive workPhoto`
const hire = `id orderId orderStatus statusValue evaluationStatus createBy totalOrderPrice orderWorkload agriculturalPhone orderTelephone isShelves machineryId
  machineryName hostPicture chineseAddress workTime rentalUnitPrice businessLicenseName`
const purchase = `orderId mainOrderId userId createBy interpriseId companyId businessLicenseName enterpriseLogo agriculturalOrderStatus deliveryType
  afterSalesStatus afterId platformIntervention evaluationStatus createTime createOrderTime specificationImage isShelves agriculturalMaterialName
  agriculturalMaterialId formName unitPrice orderQuantity noReason totalOrderPrice context trackingNumber logisticsCompany area detailedAddress
  contactInformation merAddress merLat merLng`

protocol('GET sys/orderForGoods/getOrderForGoods', { takes: 'state queryType', answers: `type ${enrolment} ${hire} ${purchase}` })
protocol('GET sys/orderForGoods/getOrderForGoodsNumber', { answers: 'unpaid unshipped toBeReceived refund' })
protocol('DELETE sys/orderForGoods/remover', { takes: 'id type' })
