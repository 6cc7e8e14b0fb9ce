import { protocol } from '../core/protocol'

const order = `deliveryType pickup_address specificationImage tradeName formName couponType discount area cargoReceiver contactInformation
  addressNumber totalOrderPrice mainOrderPrice originalPrice agriculturalMaterialNumber agriculturalOrderStatus createBy evaluationStatus
  freightInsurance orderNotes orderQuantity productRating reasonRefund refundAfterSales specificationNo detailedAddress activityId couponId
  couponAmount couponRecId freight operate sellerId`

protocol('POST agricultural_material_order/agriculturalMaterialOrder/addAgriculturalMaterialOrder', { takes: order, answers: 'MainOrderId OrderId' })
protocol('GET sys/expressTemplate/getShippingFee', { takes: 'templateId orderQuantity orderWeight amount address' })
