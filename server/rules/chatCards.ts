// Products, machines and orders that users pick and send as a card in a chat.
import { type ChatMessage, ProductSource, type PickedItem, type PickedOrder } from '../../src/domain/chat'
import { ItemKind } from '../../src/domain/details'
import { briefHireText, hireSum } from '../../src/domain/hireOrder'
import { ChatOrderKind } from '../../src/domain/orderKind'
import { supplyOrderText } from '../../src/domain/purchaseTexts'
import { SupplyState } from '../../src/domain/supply'
import type { Database } from '../core/database'
import type { StoredHireOrder } from '../seed/hireOrders'
import type { StoredSupplyOrder } from '../seed/supplyOrders'
import type { User } from '../seed/users'
import { isInOwnList } from './marks'
import { sellerName } from './sellers'

export function itemOf(db: Database, kind: ItemKind, id: unknown): PickedItem | undefined {
  if (kind === ItemKind.machine) {
    const machine = db.machines.find(one => one.id === id)
    return machine && { id: machine.id, name: machine.machineryName, image: machine.hostPicture, price: machine.rentalUnitPrice }
  }
  const supply = db.supplies.find(one => one.id === id)
  return supply && { id: supply.id, name: supply.agriculturalMaterialName, image: supply.agriculturalMaterialsPhoto, price: supply.agriculturalMaterialPrice }
}

/** The product or machine with this id, whichever it is. */
const anyItemOf = (db: Database, id: unknown) => itemOf(db, ItemKind.supply, id) ?? itemOf(db, ItemKind.machine, id)

export function productCard(db: Database, { businessId, businessType }: Partial<ChatMessage>) {
  const item = anyItemOf(db, businessId)
  return item && { businessId: item.id, businessType, orderName: item.name, orderImage: item.image, price: item.price }
}

const isBetween = (buyer: string, seller: string, a: string, b: string) => (buyer === a && seller === b) || (buyer === b && seller === a)

function fromSupplyOrder(db: Database, order: StoredSupplyOrder): PickedOrder {
  return {
    id: order.id, orderType: ChatOrderKind.supply, orderStatus: order.agriculturalOrderStatus, orderStatusText: supplyOrderText(order),
    name: order.agriculturalMaterialName, image: order.specificationImage, price: order.totalOrderPrice, orderQuantity: order.orderQuantity,
    petName: order.formName, businessLicenseName: sellerName(db, order.product) ?? '', createTime: order.createTime,
  }
}

function fromHireOrder(db: Database, order: StoredHireOrder): PickedOrder {
  return {
    id: order.id, orderType: ChatOrderKind.hire, orderStatus: order.orderStatus, orderStatusText: briefHireText[order.orderStatus], name: order.machine.machineryName,
    image: order.machine.hostPicture, price: hireSum(order), orderQuantity: 1, businessLicenseName: sellerName(db, order.machine) ?? '', createTime: order.createTime,
  }
}

/** The orders between two users, whichever of them is the buyer, newest first. */
export const ordersBetween = (db: Database, user: User, other: string): PickedOrder[] => [
  ...db.supplyOrders.filter(one => isBetween(one.createBy, one.product.createBy, user.id, other) && isInOwnList(db, user, one)).map(one => fromSupplyOrder(db, one)),
  ...db.hireOrders.filter(one => isBetween(one.createBy, one.sellerId, user.id, other) && isInOwnList(db, user, one)).map(one => fromHireOrder(db, one)),
].sort((x, y) => y.createTime.localeCompare(x.createTime))

export function orderCard(db: Database, from: User, toUser: string, id: unknown) {
  const order = ordersBetween(db, from, toUser).find(one => one.id === id)
  return order && { businessId: order.id, businessType: order.orderType, orderStatus: order.orderStatus, orderName: order.name, orderImage: order.image }
}

/** A seller's products and machines that the user has viewed, added to favourites or put into the cart. */
export function goodsToSend(db: Database, user: User, seller: string, from: ProductSource): PickedItem[] {
  const ids = from === ProductSource.cart
    ? db.cartLines.filter(one => one.createBy === user.id).map(one => one.agriculturalMaterialNumber)
    : db[from === ProductSource.favourites ? 'favourites' : 'footprints'].filter(one => one.createBy === user.id).map(one => one.id)
  const sold = new Set([
    ...db.supplies.filter(one => one.createBy === seller && one.productStatus === SupplyState.onSale), ...db.machines.filter(one => one.createBy === seller),
  ].map(one => one.id))
  return [...new Set(ids)].filter(id => sold.has(id)).map(id => anyItemOf(db, id)!)
}
