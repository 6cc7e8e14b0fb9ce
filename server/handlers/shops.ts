import type { Showcase } from '../../src/domain/shop'
import { onPublic, refuse } from '../core/on'
import { piecesSold } from '../rules/counts'
import { hasMarked } from '../rules/marks'
import { goodsOf, toEnterprise } from '../rules/shops'

onPublic('GET enterpriseinformation/enterpriseInformation/getEnterpriseById', ({ data, user, db }) => {
  const shop = db.enterprises.find(one => one.id === data.id) ?? refuse('没有找到这家店铺')
  return {
    FollowState: hasMarked(db.follows, user, shop.id) ? 1 : 2,
    enterpriseInformation: toEnterprise(db, shop),
  }
})

/** The products that the shop has chosen to recommend, or else its best sellers. */
onPublic('GET agricultural_material_information/agriculturalMaterialInformation/getStoreRecommend', ({ data, db }): Showcase => {
  const shop = db.enterprises.find(one => one.id === data.affiliatedCompany)
  const { goods, pictures } = db.showcases.get(data.affiliatedCompany ?? '') ?? {}
  const forSale = shop ? goodsOf(db, shop) : []
  const recommended = goods
    ? forSale.filter(one => goods.includes(one.id))
    : forSale.sort((a, b) => piecesSold(db, b.id) - piecesSold(db, a.id)).slice(0, 6)
  return {
    RECOMMEND: recommended.map(one => ({
      id: one.id, productAbbreviate: one.agriculturalMaterialName.split(' ')[0], productIntroduce: one.details,
      agriculturalMaterialPrice: one.agriculturalMaterialPrice, originalPrice: one.originalPrice, agriculturalMaterialsPhoto: one.agriculturalMaterialsPhoto,
    })),
    PRODUCT_IMAGES: pictures,
  }
})
