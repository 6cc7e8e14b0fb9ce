/*
 * Handles the requests with which sellers and operators list, count, move, delete and edit
 * products. Each handler starts from managedBy, so a product outside the user's reach is refused
 * like one that does not exist. The single-product handlers then check the action against the
 * product's current state before they write, and changes of state other than deletion go through
 * moveTo, which settles the stock state and hands products in review to approval.
 */
import { managedStates, type ManagerAction, specificationRules, stateAfter, type SupplyCounts, supplyFault, supplyRules } from '../../src/domain/managedSupply'
import { type Specification, type Supply, SupplyState } from '../../src/domain/supply'
import { on, paged, refuse, refuseOutdated } from '../core/on'
import { submitForApproval } from '../core/approval'
import { newId, type Database } from '../core/database'
import { piecesSold } from '../rules/counts'
import { fits, withIds } from '../rules/listFilter'
import { isOperator } from '../rules/operators'
import { stateOnSale, setStock } from '../rules/supplies'
import type { User } from '../seed/users'

const products = 'agricultural_material_information/agriculturalMaterialInformation'

/** Operators manage all products, sellers their own. */
const managedBy = (db: Database, user: User) => db.supplies.filter(one => !one.deleted && (isOperator(user) || one.createBy === user.id))

/**
 * Searches only what managedBy returns, so a deleted product or another seller's product gives the
 * same refusal as an unknown id.
 */
const managedProduct = (db: Database, user: User, id: unknown) =>
  managedBy(db, user).find(one => one.id === String(id)) ?? refuse('没有找到这个商品')

/**
 * Both bounds are inclusive. A bound that is missing, empty or 0 leaves its side open.
 */
const isWithin = (figure: number, lowest: unknown, highest: unknown) =>
  (!lowest || figure >= Number(lowest)) && (!highest || figure <= Number(highest))
/**
 * Turns a day into a comparable number: "2026-07-20 08:00" becomes 20260720. A missing time
 * becomes 0, which isWithin reads as no bound.
 */
const dayNumber = (time: unknown) => Number(String(time ?? '').slice(0, 10).replaceAll('-', ''))

on(`GET ${products}/queryPcPageList`, ({ data, user, db }) =>
  paged(withIds(managedBy(db, user), data.ids).filter(one =>
    fits(one.productStatus, data.productStatus)
    && one.agriculturalMaterialName.includes(String(data.agriculturalMaterialName ?? '').trim())
    && fits(one.agriculturalMaterialType, data.agriculturalMaterialType)
    && fits(one.affiliatedCompany, data.affiliatedCompany)
    // For sales and prices the app sends the lower bound as `end…` and the upper one as `begin…`
    && isWithin(piecesSold(db, one.id), data.endSales, data.beginSales)
    && isWithin(Number(one.agriculturalMaterialPrice), data.endPrice, data.beginPrice)
    && isWithin(dayNumber(one.createTime), dayNumber(data.beginCreateTime), dayNumber(data.endCreateTime))), data))

on(`GET ${products}/queryState`, ({ user, db }) => {
  const own = managedBy(db, user)
  // Object keys are strings, hence Number(state). A state without products still gets its count,
  // 0.
  return Object.fromEntries(Object.entries(managedStates).map(([state, { count }]) =>
    [count, own.filter(one => one.productStatus === Number(state)).length])) as unknown as SupplyCounts
})

/**
 * The state is written before submitForApproval, so isWaiting already holds when the product is
 * submitted and stops holding once the state changes. Both putting on sale and approval ask
 * stateOnSale, so the stored state may differ from onSale.
 */
function moveTo(db: Database, product: Supply, state: SupplyState) {
  product.productStatus = state === SupplyState.onSale ? stateOnSale(db, product) : state
  if (state !== SupplyState.inReview) return
  submitForApproval('supplies', product.id, {
    isWaiting: one => one.productStatus === SupplyState.inReview,
    decide: one => void (one.productStatus = stateOnSale(db, one)),
  })
}

function checkAction({ productStatus }: Supply, action: ManagerAction) {
  if (!managedStates[productStatus].actions.includes(action)) refuseOutdated('商品')
}

on(`POST ${products}/edit`, ({ data, user, db }) => {
  const product = managedProduct(db, user, data.id)
  const state: SupplyState = Number(data.productStatus)
  // Searches stateAfter backwards, from the wanted state to the action leading there. A state that
  // no action leads to, or a value that is no number, is refused.
  const action = (Object.keys(stateAfter) as ManagerAction[]).find(one => stateAfter[one] === state) ?? refuseOutdated('商品')
  // On the second tap of a double tap the product is in the new state already
  if (state !== product.productStatus) {
    checkAction(product, action)
    // Without this check moveTo would store the state for a product that cannot be sold, and the
    // reply would still report success.
    if (state === SupplyState.onSale && stateOnSale(db, product) !== state) refuse('商品没有库存，请先点“编辑”补充库存')
    moveTo(db, product, state)
  }
  return `${action}成功`
})

on(`DELETE ${products}/delete`, ({ data, user, db }) => {
  const product = managedProduct(db, user, data.id)
  checkAction(product, '删除')
  // The product is only marked as deleted, because carts may contain it
  Object.assign(product, { deleted: true, productStatus: SupplyState.takenOff })
  return '删除成功'
})

/** A specification with the form's fields. Fields that were not sent keep their value. */
function readSpecification(db: Database, product: Supply, sent: Partial<Specification>): Specification {
  // The id must belong to this very product. An id from another product counts as unknown and gets
  // a new id, so it cannot overwrite that specification.
  const known = db.specifications.find(one => one.id === sent.id && one.agriculturalMeansProduction === product.id)
  const fields = { ...known, ...sent }
  // The rules check the merged fields, so a form with only a new price is judged together with the
  // stored name and stock.
  const fault = supplyFault(specificationRules, fields)
  if (fault) refuse(fault)
  return {
    id: known?.id ?? newId(),
    agriculturalMeansProduction: product.id,
    formName: String(fields.formName ?? '').trim(),
    specificationUnitPrice: Number(fields.specificationUnitPrice),
    startingSalesQuantity: Number(fields.startingSalesQuantity),
    currentInventory: Number(fields.currentInventory),
    inventoryStatus: '',
    specificationImage: String(fields.specificationImage || product.agriculturalMaterialsPhoto.split(',')[0]),
  }
}

on(`POST ${products}/editAndSpecifications`, ({ data, user, db }) => {
  const product = managedProduct(db, user, data.id)
  checkAction(product, '编辑')
  const fault = supplyFault(supplyRules, data)
  if (fault) refuse(fault)
  const agriculturalMaterialName = data.agriculturalMaterialName!.trim()
  const agriculturalMaterialPrice = Number(data.agriculturalMaterialPrice)
  const changed = { ...product, agriculturalMaterialName, agriculturalMaterialPrice, agriculturalMaterialsPhoto: String(data.agriculturalMaterialsPhoto ?? '') }
  // All forms are read before anything is stored, so one refused specification leaves the product
  // and its other specifications as they were. They get the changed product, whose new first photo
  // is the fallback image.
  const forms = (data.agriculturalMaterialSpecificationsList ?? []).map(one => readSpecification(db, changed, one))

  const before = Number(product.agriculturalMaterialPrice)
  // Must be collected before the writes below. The list holds the stored objects, not copies, so
  // the later comparisons see the prices the forms have set.
  const samePriced = db.specifications.filter(one => one.agriculturalMeansProduction === product.id && Number(one.specificationUnitPrice) === before)
  Object.assign(product, changed)
  // Specifications absent from the form are neither removed nor changed by this loop.
  for (const form of forms) {
    const known = db.specifications.find(one => one.id === form.id)
    if (known) Object.assign(known, form)
    else db.specifications.push(form)
    setStock(db, known ?? form, form.currentInventory)
  }
  // Lists show the price of the product, its page those of the specifications. If the seller has changed only one of them, the other follows
  if (agriculturalMaterialPrice !== before) {
    // Example: the product goes from 50 to 45 with specifications at 50 and 80. The first follows
    // to 45, the second stays. One that the form has just set to 48 keeps 48.
    for (const one of samePriced) if (Number(one.specificationUnitPrice) === before) one.specificationUnitPrice = agriculturalMaterialPrice
  } else if (samePriced.length && samePriced.every(one => one.specificationUnitPrice !== before)) {
    // Example: the product stays at 50 while its specifications at 50 become 45 and 48. It takes
    // the first, 45. If one of them were still 50, the product would keep its price.
    product.agriculturalMaterialPrice = samePriced[0]!.specificationUnitPrice
  }
  // The former price of a reduced product must be higher than the new price
  if (Number(product.originalPrice) <= Number(product.agriculturalMaterialPrice)) product.originalPrice = undefined
  // Saving a rejected product submits it again; in other states an edit leaves the state alone.
  if (product.productStatus === SupplyState.rejected) moveTo(db, product, SupplyState.inReview)
  return '保存成功'
})
