/*
 * Declares the requests for the shopping cart, and one that records what a user does with a
 * product.
 */
import { protocol } from '../core/protocol'

const cart = 'agriculturalshoppingcart/agriculturalShoppingCart'

/**
 * Ends with the name of the list that holds the cart's lines, and the reply below puts the names
 * of `line` right after it: both levels stand in one flat list.
 */
const shop = `interpriseId companyId businessLicenseName wxpay aliPay agriculturalShoppingCartList` as const
const line = `id amId userId agriculturalMaterialName agriculturalMaterialsPhoto specsName formName specificationImage specificationNo specId
  specificationUnitPrice purchaseQuantity startingSalesQuantity productStatus expressFee templateId yearEmployment`

protocol(`GET ${cart}/queryMyShoppingCartListNew`, { takes: 'userId', answers: `${shop} ${line}` })
protocol(`POST ${cart}/add`, { takes: 'agriculturalMaterialNumber createBy purchaseQuantity specificationNo' })
protocol(`DELETE ${cart}/deleteBatch`, { takes: 'ids' })
protocol('POST sys/userTransactionBehavior/add', { takes: 'userId productId specId operate' })
