import { channels } from '../../src/domain/payChannel'
import { protocol } from '../core/protocol'

const cart = 'agriculturalshoppingcart/agriculturalShoppingCart'

const shop = `interpriseId companyId businessLicenseName ${Object.values(channels).map(one => one.cartFlag).join(' ')} agriculturalShoppingCartList`
const line = `id amId userId agriculturalMaterialName agriculturalMaterialsPhoto specsName formName specificationImage specificationNo specId
  specificationUnitPrice purchaseQuantity startingSalesQuantity productStatus expressFee templateId yearEmployment`

protocol({
  [`GET ${cart}/queryMyShoppingCartListNew`]: { takes: 'userId', answers: `${shop} ${line}` },
  [`POST ${cart}/add`]: { takes: 'agriculturalMaterialNumber createBy purchaseQuantity specificationNo' },
  [`DELETE ${cart}/deleteBatch`]: { takes: 'ids' },
  'POST sys/userTransactionBehavior/add': { takes: 'userId productId specId operate' },
})
