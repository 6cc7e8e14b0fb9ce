import type { Enterprise } from '../../src/domain/enterprise'
import { FeedKind, type ShopItem } from '../../src/domain/feedItem'
import type { ShopReply, Showcase } from '../../src/domain/shop'
import { SupplyState } from '../../src/domain/supply'
import { type Fields, onOpen, refuse } from '../core/on'
import type { Village } from '../core/village'
import { filtered } from '../rules/filter'
import { countMarks, hasMarked } from '../rules/marks'
import { pointAt } from '../seed/places'

const goodsOf = (db: Village, shop: Enterprise) =>
  db.supplies.filter(one => one.affiliatedCompany === shop.id && one.productStatus === SupplyState.onSale)

/** A shop as lists hold it. */
export const toShopItem = (db: Village, shop: Enterprise): ShopItem => ({
  different: FeedKind.shop,
  id: shop.id,
  companyId: shop.companyId,
  enterpriseLogo: shop.enterpriseLogo,
  operatingName: shop.businessLicenseName,
  recommendingCommodities: goodsOf(db, shop).map(one => ({
    commodityId: one.id,
    agriculturalMaterialsPhoto: one.agriculturalMaterialsPhoto,
    commodityPrice: one.agriculturalMaterialPrice,
  })),
})

/** Shops by their name and by what they sell. */
export const findShops = (db: Village, asked: Fields) =>
  filtered(db.enterprises.filter(one => goodsOf(db, one).length), asked, shop => ({
    id: shop.id,
    texts: [shop.businessLicenseName, shop.businessScope, ...goodsOf(db, shop).map(one => one.agriculturalMaterialName)],
    point: pointAt(shop.registeredAddress),
  })).map(shop => toShopItem(db, shop))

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
