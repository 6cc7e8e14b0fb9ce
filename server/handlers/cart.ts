import type { CartLine, CartShop, PayFlags } from '../../src/domain/cart'
import { channels } from '../../src/domain/payChannel'
import { leastOf, SupplyState } from '../../src/domain/supply'
import { on, refuse } from '../core/on'
import { newId, stamp, type Database } from '../core/database'
import { stockLeft, toSupplyItem } from '../rules/supplies'
import type { StoredLine } from '../seed/cart'
import { channelsOf } from '../seed/settleIns'

const cart = 'agriculturalshoppingcart/agriculturalShoppingCart'

on(`POST ${cart}/add`, ({ data, user, db }) => {
  const { agriculturalMaterialNumber = '', specificationNo = '' } = data
  const form = db.specifications.find(one => one.id === specificationNo && one.agriculturalMeansProduction === agriculturalMaterialNumber)
    ?? refuse('没有找到这个商品')
  if (db.supplies.find(one => one.id === agriculturalMaterialNumber)?.productStatus !== SupplyState.onSale) refuse('商品已下架')
  const pieces = Number(data.purchaseQuantity)
  if (!Number.isInteger(pieces) || pieces < leastOf(form)) refuse(`${leastOf(form)}件起售`)

  const line = db.cartLines.find(one => one.createBy === user.id && one.specificationNo === form.id)
  const all = pieces + (line?.purchaseQuantity ?? 0)
  if (all > form.currentInventory) refuse(stockLeft(form) + (line ? `，购物车里已有${line.purchaseQuantity}件` : ''))
  if (line) line.purchaseQuantity = all
  else db.cartLines.unshift({ id: newId(), createBy: user.id, agriculturalMaterialNumber, specificationNo, purchaseQuantity: pieces, createTime: stamp() })
})

const payFlags = (db: Database, seller: string): PayFlags => Object.fromEntries(channelsOf(db, seller).map(one => [channels[one].cartFlag, 1]))

/** A cart line with the product's current price. */
function toLine(db: Database, { id, agriculturalMaterialNumber, specificationNo, purchaseQuantity }: StoredLine): CartLine {
  const product = db.supplies.find(one => one.id === agriculturalMaterialNumber)!
  const form = db.specifications.find(one => one.id === specificationNo)!
  const { businessLicenseName, yearEmployment } = toSupplyItem(db, product)
  return {
    id,
    amId: product.id,
    specificationNo,
    specId: specificationNo,
    agriculturalMaterialName: product.agriculturalMaterialName,
    agriculturalMaterialsPhoto: form.specificationImage,
    specificationImage: form.specificationImage,
    formName: form.formName,
    specsName: form.formName,
    specificationUnitPrice: form.specificationUnitPrice,
    startingSalesQuantity: form.startingSalesQuantity,
    purchaseQuantity,
    productStatus: product.productStatus,
    expressFee: product.expressFee,
    templateId: product.templateId,
    userId: product.createBy,
    businessLicenseName,
    yearEmployment,
    ...payFlags(db, product.createBy),
  }
}

/** The cart in groups, one for each seller. The seller of the newest line comes first. */
on(`GET ${cart}/queryMyShoppingCartListNew`, ({ user, db }) => {
  const lines = db.cartLines.filter(one => one.createBy === user.id).map(one => toLine(db, one))
  return [...new Set(lines.map(one => one.userId))].map((seller): CartShop => {
    const sellerLines = lines.filter(one => one.userId === seller)
    const shop = db.enterprises.find(one => one.id === db.supplies.find(product => product.id === sellerLines[0]!.amId)!.affiliatedCompany)
    return {
      interpriseId: shop?.id ?? '',
      companyId: shop?.companyId ?? '',
      businessLicenseName: sellerLines[0]!.businessLicenseName ?? '',
      ...payFlags(db, seller),
      agriculturalShoppingCartList: sellerLines,
    }
  })
})

on(`DELETE ${cart}/deleteBatch`, ({ data, user, db }) => {
  const ids = String(data.ids ?? '').split(',')
  db.cartLines = db.cartLines.filter(one => one.createBy !== user.id || !ids.includes(one.id))
})

on('POST sys/userTransactionBehavior/add', ({ data, user, db }) => {
  const { productId = '', specId, operate = '' } = data
  db.purchaseIntents.push({ userId: user.id, productId, specId, operate })
})
