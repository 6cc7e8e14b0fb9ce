/*
 * Types the requests for supply orders that exist already, and the recommendations by type. The
 * single `edit` request carries four different bodies: a step, a payment, a refund request or a
 * rating. It declares no `answers`, so its type promises callers no reply.
 */
import type { BoughtSupply, SupplySnapshot } from '../details'
import type { SupplyCard } from '../feedItem'
import type { RefundRequest, SupplyOrder, SupplyOrderRating, SupplyOrderReply, SupplyOrderStep, SupplyPayment } from '../supplyOrder'

declare module '../operation' {
  interface Operations {
    'GET agricultural_material_order/agriculturalMaterialOrder/queryMyAgriculturalMaterialOrderList': {
      /**
       * One id or a list of them narrows the request; without `ids` only the user is given.
       */
      takes: { userId: string; ids?: string | string[] }
      answers: BoughtSupply[]
    }
    'POST agricultural_material_order/agriculturalMaterialOrder/edit': { takes: SupplyOrderStep | SupplyPayment | RefundRequest | SupplyOrderRating }
    'GET agricultural_material_order/agriculturalMaterialOrder/queryById': { takes: { id: string }; answers: SupplyOrder }
    'GET agriculturalmaterial/agriculturalMaterialSnapshot/queryByOrderId': { takes: { orderId: string }; answers: SupplySnapshot }
    'GET agricultural_material_order/agriculturalMaterialOrder/queryOrderInfoById': { takes: { orderId: string; createBy: string }; answers: SupplyOrderReply }
    'GET agricultural_material_order/agriculturalMaterialOrder/queryRecommendByType': {
      takes: { agriculturalMaterialType?: string; id?: string } & PageAsked
      /**
       * Reading either of the omitted fields from this reply doesn't compile.
       */
      answers: Omit<SupplyCard, 'yearEmployment' | 'businessLicenseName'>[]
    }
  }
}
