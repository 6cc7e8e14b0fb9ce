import type { ShopReply, Showcase } from '../../src/domain/shop'
import { SupplyState } from '../../src/domain/supply'
import { onOpen, refuse } from '../core/on'
import { countMarks, hasMarked } from '../rules/marks'

onOpen('GET enterpriseinformation/enterpriseInformation/getEnterpriseById', ({ data, user, db }): ShopReply => {
  const shop = db.enterprises.find(one => one.id === data.id) ?? refuse('没有找到这家店铺')
  return {
    FollowState: Number(hasMarked(db.follows, user, shop.id)),
    enterpriseInformation: { ...shop, numberFollowers: shop.numberFollowers + countMarks(db.follows, shop.id) },
  }
})

onOpen('GET agricultural_material_information/agriculturalMaterialInformation/getStoreRecommend', ({ data, db }): Showcase => {
  const { goods = [], pictures } = db.showcases.get(data.affiliatedCompany) ?? {}
  return {
    RECOMMEND: db.supplies.filter(one => goods.includes(one.id) && one.productStatus === SupplyState.onSale).map(one => ({
      id: one.id, productAbbreviate: one.agriculturalMaterialName.split(' ')[0], productIntroduce: one.details,
      agriculturalMaterialPrice: one.agriculturalMaterialPrice, originalPrice: one.originalPrice, agriculturalMaterialsPhoto: one.agriculturalMaterialsPhoto,
    })),
    PRODUCT_IMAGES: pictures,
  }
})
