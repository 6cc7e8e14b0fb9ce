import { FeedKind, type SupplyItem } from '../../src/domain/feedItem'
import { ListOrder } from '../../src/domain/listFilter'
import { type Supply, SupplyState } from '../../src/domain/supply'
import { type Fields, onOpen } from '../core/on'
import type { Village } from '../core/village'
import { piecesSold, viewsOf } from '../rules/counts'
import { filtered } from '../rules/filter'
import { sellerName, yearsInBusiness } from '../rules/owner'
import { pointAt } from '../seed/places'

const shopOf = (db: Village, product: Supply) => db.enterprises.find(one => one.id === product.affiliatedCompany)

/** A product as lists hold it. */
export function toSupplyItem(db: Village, product: Supply): SupplyItem {
  const shop = shopOf(db, product)
  return {
    different: FeedKind.supply,
    materialId: product.id,
    agriculturalMaterialsPhoto: product.agriculturalMaterialsPhoto,
    labelName: product.labelName,
    agriculturalMaterialName: product.agriculturalMaterialName,
    serviceValue: [product.distributionService === 1 ? '包邮' : '', product.noReason === 'true' ? '七天无理由' : ''].filter(Boolean),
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
export const findSupplies = (db: Village, asked: Fields) => {
  // A category stands for all that lies below it
  const categoriesOf = (id: string) => {
    const code = db.categories.find(one => one.id === id)?.code ?? ''
    return db.categories.filter(one => one.code && code.startsWith(one.code)).map(one => one.id).join()
  }
  const forSale = db.supplies.filter(one => one.productStatus === SupplyState.onSale)
  if (Number(asked.type) === ListOrder.bestSellers) forSale.sort((a, b) => piecesSold(db, b.id) - piecesSold(db, a.id))
  return filtered(forSale, asked, product => ({
    id: product.id,
    texts: [
      product.agriculturalMaterialName, product.labelName, shopOf(db, product)?.businessLicenseName,
      db.categories.find(one => one.id === product.agriculturalMaterialType)?.name,
    ],
    price: product.agriculturalMaterialPrice,
    point: pointAt(product.registeredAddress),
    codes: { agriculturalMaterialType: categoriesOf(product.agriculturalMaterialType), affiliatedCompany: product.affiliatedCompany },
    time: product.createTime,
  })).map(product => toSupplyItem(db, product))
}

onOpen('POST agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp', ({ data, db }) => findSupplies(db, data))
