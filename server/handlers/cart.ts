import { on, refuse } from '../core/on'
import { newId, stamp } from '../core/village'

on('POST agriculturalshoppingcart/agriculturalShoppingCart/add', ({ data, user, db }) => {
  const { agriculturalMaterialNumber, specificationNo } = data
  const form = db.specifications.find(one => one.id === specificationNo && one.agriculturalMeansProduction === agriculturalMaterialNumber)
    ?? refuse('没有找到这个商品')
  const pieces = Number(data.purchaseQuantity)
  if (!Number.isInteger(pieces) || pieces < form.startingSalesQuantity) refuse(`${form.startingSalesQuantity}件起售`)

  const line = db.cartLines.find(one => one.createBy === user.id && one.specificationNo === form.id)
  const all = pieces + (line?.purchaseQuantity ?? 0)
  if (all > form.currentInventory) refuse(line ? `库存不足，购物车里已有${line.purchaseQuantity}件` : '库存不足')
  if (line) line.purchaseQuantity = all
  else db.cartLines.unshift({ id: newId(), createBy: user.id, agriculturalMaterialNumber, specificationNo, purchaseQuantity: pieces, createTime: stamp() })
})

on('POST sys/userTransactionBehavior/add', ({ data, user, db }) => {
  db.purchaseIntents.push({ userId: user.id, productId: data.productId, specId: data.specId, operate: data.operate })
})
