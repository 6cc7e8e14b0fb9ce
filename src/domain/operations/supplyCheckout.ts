/*
 * Types the shipping fee query and the creation of supply orders, which takes a list of bodies.
 */
import type { Amount } from '../money'
import type { CreatedOrders, SupplyOrderBody } from '../supplyOrder'

declare module '../operation' {
  interface Operations {
    'GET sys/expressTemplate/getShippingFee': {
      takes: {
        templateId: string
        orderQuantity: number
        orderWeight: ''
        /** price of one piece */
        amount: Amount
        address?: string
      }
      /**
       * Convert the fee before adding it: as text, 5 + "10" gives "510".
       */
      answers: number | string
    }
    'POST agricultural_material_order/agriculturalMaterialOrder/addAgriculturalMaterialOrder': { takes: SupplyOrderBody[]; answers: CreatedOrders }
  }
}
