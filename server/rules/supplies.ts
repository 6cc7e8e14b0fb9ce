import { FeedKind, type SupplyItem, type WholeItem } from '../../src/domain/feedItem'
import type { OfferedSupply } from '../../src/domain/hireOrder'
import { ListOrder, type SuppliesAsked } from '../../src/domain/listFilter'
import { isStockTooSmall, Postage, type Specification, type Supply, SupplyState } from '../../src/domain/supply'
import type { Database } from '../core/database'
import type { Received } from '../core/data'
import { pointAt } from '../seed/places'
import { type StoredSupply, stockWord } from '../seed/supplies'
import { piecesSold, viewsOf } from './counts'
import { filtered, wantedIds } from './listFilter'
import { sellerName, yearsInBusiness } from './sellers'

const { onSale, soldOut } = SupplyState

const shopOf = (db: Database, product: Supply) => db.enterprises.find(one => one.id === product.affiliatedCompany)

export function toSupplyItem(db: Database, product: StoredSupply): WholeItem<SupplyItem> {
  const shop = shopOf(db, product)
  return {
    different: FeedKind.supply,
    materialId: product.id,
    agriculturalMaterialsPhoto: product.agriculturalMaterialsPhoto,
    labelName: product.labelName,
    agriculturalMaterialName: product.agriculturalMaterialName,
    serviceValue: [product.distributionService === Postage.free ? '包邮' : '', product.noReason === 'true' ? '七天无理由' : ''].filter(Boolean),
    agriculturalMaterialPrice: product.agriculturalMaterialPrice,
    itemText: product.dwName,
    originalPrice: product.originalPrice,
    yearEmployment: yearsInBusiness(shop),
    businessLicenseName: sellerName(db, product),
    registeredAddress: product.registeredAddress,
    pageView: viewsOf(db, product.id),
    details: product.details,
    startingSalesQuantity: db.specifications.find(one => one.agriculturalMeansProduction === product.id)?.startingSalesQuantity,
    salesVolume: piecesSold(db, product.id),
    agriculturalMaterialsLabel: product.agriculturalMaterialsLabel,
  }
}

/** Products on sale, narrowed by the list filter. */
export const findSupplies = (db: Database, filter: Received<SuppliesAsked>) => {
  // A product is also found by the categories above its own
  const categoriesOf = (id: string) => {
    const code = db.categories.find(one => one.id === id)?.code ?? ''
    return db.categories.filter(one => one.code && code.startsWith(one.code)).map(one => one.id).join()
  }
  const forSale = db.supplies.filter(one => one.productStatus === SupplyState.onSale)
  if (Number(filter.type) === ListOrder.bestSellers) forSale.sort((a, b) => piecesSold(db, b.id) - piecesSold(db, a.id))
  return filtered(forSale, filter, product => ({
    id: product.id,
    texts: [
      product.agriculturalMaterialName, product.labelName, shopOf(db, product)?.businessLicenseName,
      db.categories.find(one => one.id === product.agriculturalMaterialType)?.name,
    ],
    price: Number(product.agriculturalMaterialPrice),
    point: pointAt(product.registeredAddress),
    codes: { agriculturalMaterialType: categoriesOf(product.agriculturalMaterialType), affiliatedCompany: product.affiliatedCompany },
    time: product.createTime,
  })).map(product => toSupplyItem(db, product))
}

/** The state of a product that its seller puts on sale: sold out, if no specification has enough stock for an order. */
export const stateOnSale = (db: Database, { id }: Supply) =>
  (db.specifications.some(one => one.agriculturalMeansProduction === id && !isStockTooSmall(one)) ? onSale : soldOut)

/** Sets the stock of a specification, and with it whether its product is on sale or sold out. */
export function setStock(db: Database, specification: Specification, pieces: number) {
  Object.assign(specification, { currentInventory: pieces, inventoryStatus: stockWord(pieces) })
  const product = db.supplies.find(one => one.id === specification.agriculturalMeansProduction)
  if (product && [onSale, soldOut].includes(product.productStatus)) product.productStatus = stateOnSale(db, product)
}

/** What is left of a specification, for a buyer who wants more. */
export const stockLeft = ({ currentInventory }: Specification) => (currentInventory ? `只剩${currentInventory}件` : '暂时无货')

/** The products that can be ordered along with a machine, with their specifications. Products that aren't on sale any more are left out. */
export function suppliesWith(db: Database, ids: unknown): OfferedSupply[] {
  const wanted = wantedIds(ids) ?? []
  return db.supplies.filter(one => wanted.includes(one.id) && one.productStatus === SupplyState.onSale).map(one => ({
    ...one,
    agriculturalMaterialSpecificationsList: db.specifications.filter(({ agriculturalMeansProduction }) => agriculturalMeansProduction === one.id),
  }))
}
