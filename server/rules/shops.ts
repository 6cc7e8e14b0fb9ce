/*
 * Builds the shop data handed out from stored shops and the current products. What a shop sells is
 * worked out from `db.supplies` on each call and not stored, so a product that leaves sale drops
 * out of the counts, the search texts and the list items together.
 */
import type { Enterprise } from '../../src/domain/enterprise'
import { FeedKind, type ShopItem, type WholeItem } from '../../src/domain/feedItem'
import { SupplyState } from '../../src/domain/supply'
import type { Database } from '../core/database'
import type { StoredEnterprise } from '../seed/enterprises'
import { pointAt } from '../seed/places'
import { type AskedList, filtered } from './listFilter'
import { countMarks } from './marks'

/** The products that a shop has on sale. */
export const goodsOf = (db: Database, shop: StoredEnterprise) =>
  db.supplies.filter(one => one.affiliatedCompany === shop.id && one.productStatus === SupplyState.onSale)

/**
 * Stored followers are a base to which the marks in `db.follows` are added: 120 stored and 3 marks
 * give 123. Saving this result back would count those marks twice.
 */
export const toEnterprise = (db: Database, shop: StoredEnterprise): Enterprise => ({
  ...shop,
  numberFollowers: shop.numberFollowers + countMarks(db.follows, shop.id),
  tasksNumber: goodsOf(db, shop).length,
})

/**
 * Lists every product on sale, without a limit. `findShops` has already dropped shops that have
 * none.
 */
const toShopItem = (db: Database, shop: StoredEnterprise): WholeItem<ShopItem> => ({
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

/** Shops with products on sale, narrowed by the list filter. */
export const findShops = (db: Database, filter: AskedList) =>
  filtered(db.enterprises.filter(one => goodsOf(db, one).length), filter, shop => ({
    id: shop.id,
    texts: [shop.businessLicenseName, shop.businessScope, ...goodsOf(db, shop).map(one => one.agriculturalMaterialName)],
    point: pointAt(shop.registeredAddress),
  })).map(shop => toShopItem(db, shop))
