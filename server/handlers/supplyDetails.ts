import { onPublic } from '../core/on'
import type { Database } from '../core/database'
import { piecesSold } from '../rules/counts'
import { hasMarked, addFootprint } from '../rules/marks'
import { ratingsOf } from '../rules/ratings'
import { ownerOf } from '../rules/sellers'
import { findSupplies, toSupplyItem } from '../rules/supplies'
import type { StoredSupply } from '../seed/supplies'

/** The products of a shop. Private sellers have no shop. */
const goodsOfShop = (db: Database, shopId?: string) => (shopId ? findSupplies(db, { affiliatedCompany: shopId }) : [])

/** The shop's guarantees for a product, with explanations. */
const promisesOf = ({ noReason, labelName }: StoredSupply) => [
  { name: '七天无理由退货', details: '收到货后七天内，不影响二次销售的可以退货。', isGiven: noReason === 'true' },
  { name: '坏果包赔', details: '收到货后24小时内拍照联系卖家，坏一个赔一个。', isGiven: labelName.includes('坏果包赔') },
  { name: '正品保障', details: '随货带发票，假一赔三。', isGiven: labelName.includes('厂家直供') },
].filter(one => one.isGiven)

onPublic('POST agricultural_material_information/agriculturalMaterialInformation/getAgriculturalMaterialInformationById', ({ data, user, db }) => {
  const product = db.supplies.find(one => one.id === String(data.associationNumber))
  if (!product) return {}
  addFootprint({ data, user, db }, 'supply', product.id)
  const owner = ownerOf(db, product, user)
  return {
    agriculturalMaterialsDetails: { ...product, ...owner, yearEmployment: toSupplyItem(db, product).yearEmployment },
    agriculturalMaterialSpecifications: db.specifications.filter(one => one.agriculturalMeansProduction === product.id),
    FollowState: owner.followStatus,
    provideServicesList: promisesOf(product),
    // 2, not 0: the page ignores an empty state
    collectState: hasMarked(db.favourites, user, product.id) ? 1 : 2,
    sellQuantity: piecesSold(db, product.id),
    agriculturalMaterialInformations: goodsOfShop(db, product.affiliatedCompany).filter(one => one.materialId !== product.id),
    AgriculturalMaterialOrderEvaluationList: ratingsOf(db, product.id),
  }
})

// Products of the owner's shop, for the page of a machine
onPublic('GET agriculturalmachineryinformation/agriculturalMachineryInformation/getAgriculturalByRecommend', ({ data, db }) => goodsOfShop(db, data.shopId))
