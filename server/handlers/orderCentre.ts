/*
 * Builds the order centre, where a user's enrolments, hires and purchases stand in one list,
 * whichever side of the order the user is on. `rowsOf` collects them and turns each into a `Row`:
 * its `tab` is worked out for this user, its `item` builds the full entry on demand. The list, the
 * counts and the removal all start from `rowsOf`, so they agree on which orders the user has and
 * under which tab. A change to a tab rule therefore also changes the counts and what may be
 * removed.
 */
import { EnrolmentState, jobStateText, publisherStateText } from '../../src/domain/enrolment'
import { HireState, hireSum, ownerHireText, renterHireText } from '../../src/domain/hireOrder'
import { MachineState } from '../../src/domain/machine'
import type { HireItem, OrderCounts, OrderItem, OwnJobItem, PostedWorkItem, PurchaseItem } from '../../src/domain/orderItem'
import { OrderItemKind } from '../../src/domain/orderKind'
import { RatingState } from '../../src/domain/rating'
import { SupplyState } from '../../src/domain/supply'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { on, onPublic, paged, refuse } from '../core/on'
import type { Database } from '../core/database'
import { isCaseOpen, isSettled } from '../rules/afterSales'
import { isInOwnList } from '../rules/marks'
import { stepsOf } from '../rules/parcels'
import { sellerName } from '../rules/sellers'
import { cancelLate, caseFieldsOf, receiverOf, shopOf } from '../rules/supplyOrders'
import type { StoredEnrolment } from '../seed/enrolments'
import type { StoredHireOrder } from '../seed/hireOrders'
import type { StoredSupplyOrder } from '../seed/supplyOrders'
import type { User } from '../seed/users'
import type { StoredWork } from '../seed/works'

/** The tabs of the order centre. `none`: the order is only under "all". */
enum Tab { none, pay, start, finish, rate }

/**
 * `tab` and `time` are worked out for every order, because filtering, counting and sorting need
 * them. `id` is always that of the order, even where the finished item uses its own `id` field for
 * something else; removal depends on this.
 */
interface Row {
  id: string
  tab: Tab
  time: string
  /** called only for the orders on the requested page of the list */
  item: () => OrderItem
}

/**
 * `none` is 0 and so counts as false, which the list request uses to tell "all" from a single tab.
 */
const { none, pay, start, finish, rate } = Tab

/** An enrolment as its publisher sees it. */
function postedWork(db: Database, order: StoredEnrolment): Row {
  // For the publisher an enrolment is to be paid both before and after it is accepted, and a
  // finished one stays under `finish` until it is confirmed. A state that isn't in the map ends up
  // as `none`.
  const { signedUp, accepted, paid, working, finished, confirmed } = EnrolmentState
  // Each side has its own rating state, so a rating by the worker doesn't take the order out of
  // the publisher's tab.
  const isRated = order.evaluationStatePeople === RatingState.given
  return {
    tab: ({
      [signedUp]: pay, [accepted]: pay, [paid]: start, [working]: finish, [finished]: finish, [confirmed]: isRated ? none : rate,
    } as Record<number, Tab>)[order.workingCondition] ?? none,
    id: order.id,
    time: order.createTime,
    item(): PostedWorkItem {
      // The `!` requires that a work stays stored as long as an enrolment refers to it. A missing
      // worker is allowed for and gives an empty name.
      const work = db.works.find(one => one.id === order.farmWorkNumber)!
      const worker = db.users.find(one => one.id === order.workerNumber)
      // In this list `createTime` is the start of the work, which the app shows when the publisher confirms the work
      const createTime = order.arriveTime ?? work.startTime
      // Here `id` is the worker's, and the id of the enrolment goes into `oederId`. `createTime`
      // stands after the shared fields and holds the arrival, or the planned start if there is no
      // arrival yet.
      return {
        type: OrderItemKind.postedWork, id: order.workerNumber, farmWorkNumber: work.id, oederId: order.id, realName: worker?.realname ?? '', avatar: worker?.avatar ?? '',
        workingCondition: publisherStateText[order.workingCondition]!, ...sharedFields(work), createTime, peopleNumber: work.peopleNumber,
      }
    },
  }
}

/**
 * Returns just these fields and not the whole work, whose own `id` would replace the one set
 * before the spread in both views.
 */
const sharedFields = ({ workTitle, chineseAddress, workQuotation, workloadMu, workloadUnit }: StoredWork) =>
  ({ workTitle, chineseAddress, workQuotation, workloadMu, workloadUnit })

/** An enrolment as its worker sees it. */
function ownJob(db: Database, order: StoredEnrolment): Row {
  // The worker has nothing to pay, so enrolments that aren't paid yet are missing from the map and
  // appear only under "all".
  const { paid, working, finished, confirmed } = EnrolmentState
  const isRated = order.evaluationStateLive === RatingState.given
  return {
    tab: ({ [paid]: start, [working]: finish, [finished]: finish, [confirmed]: isRated ? none : rate } as Record<number, Tab>)[order.workingCondition] ?? none,
    id: order.id,
    time: order.createTime,
    // Unlike in the publisher's entry, `id` is the work's here and `orderId` the enrolment's.
    item(): OwnJobItem {
      const work = db.works.find(one => one.id === order.farmWorkNumber)!
      const { industryProfession, industryRequired, workplacePhoto } = work
      return {
        type: OrderItemKind.ownJob, id: work.id, orderId: order.id, workingCondition: jobStateText[order.workingCondition]!, ...sharedFields(work),
        industryProfession, industryRequired, evaluationStateLive: order.evaluationStateLive, workPhoto: workplacePhoto,
      }
    },
  }
}

const offSale = '已下架'

function hire(db: Database, user: User, order: StoredHireOrder): Row {
  const { unpaid, paid, arrived, done, confirmed, cancelled, closed } = HireState
  // The side decides the tab in two states: an unpaid hire is under `pay` for the renter only, and
  // a confirmed one is under `rate` for the renter only, until rated. The owner finds both under
  // "all". In between, both sides have the same tab.
  const isRenter = order.createBy === user.id
  return {
    tab: ({
      [unpaid]: isRenter ? pay : none, [paid]: start, [arrived]: finish, [done]: finish,
      [confirmed]: isRenter && order.evaluationStatus !== RatingState.given ? rate : none,
    } as Record<number, Tab>)[order.orderStatus] ?? none,
    id: order.id,
    time: order.createTime,
    item(): HireItem {
      // Name and picture come from the `machine` kept in the order, so they can be shown even if
      // the machine has left `db.machines`.
      const { machine, machineryId, id, orderStatus, evaluationStatus, createBy, orderWorkload, orderTelephone, chineseAddress, startTime, unitPrice } = order
      const owner = db.users.find(one => one.id === order.sellerId)
      // A machine that is no longer stored counts as gone, just like one that was taken down.
      const isOnList = db.machines.some(one => one.id === machineryId && one.onState !== MachineState.takenDown)
      // `hireSum` gives the sum after the coupon: 100 with a coupon of 10.5 is shown as 89.5. The
      // status text depends on the side, so the same hire reads differently for renter and owner.
      return {
        type: OrderItemKind.hire, id, orderId: id, orderStatus, statusValue: (isRenter ? renterHireText : ownerHireText)[orderStatus]!, evaluationStatus, createBy,
        totalOrderPrice: hireSum(order), orderWorkload, agriculturalPhone: owner?.phone ?? '', orderTelephone, machineryId, machineryName: machine.machineryName,
        hostPicture: machine.hostPicture, chineseAddress, workTime: startTime.slice(0, 16), rentalUnitPrice: unitPrice,
        // "已下架" locks the order's page, so running orders never get it
        isShelves: !isOnList && [confirmed, cancelled, closed].includes(orderStatus) ? offSale : '',
        businessLicenseName: sellerName(db, machine),
      }
    },
  }
}

/**
 * A shipped purchase is under `finish` until its after-sales case is settled, then only under
 * "all". An asked refund also stays under `finish`, since it is still running. `pay` needs no
 * check of the side, because `rowsOf` gives a shop no unpaid orders.
 */
function purchase(db: Database, user: User, order: StoredSupplyOrder): Row {
  const { unpaid, paid, shipped, received, refundAsked, pickedUp } = SupplyOrderState
  const isBuyer = order.createBy === user.id
  // Fetched here and not inside `item`, because the existence of a case also decides the tab.
  const caseFields = caseFieldsOf(db, order)
  // Only the buyer rates, only once, and not if the order has an after-sales case.
  const rating = isBuyer && order.evaluationStatus !== RatingState.given && !caseFields.afterId ? rate : none
  return {
    tab: ({
      [unpaid]: pay, [paid]: start, [shipped]: isSettled(db, order.id) ? none : finish, [refundAsked]: finish, [received]: rating, [pickedUp]: rating,
    } as Record<number, Tab>)[order.agriculturalOrderStatus] ?? none,
    id: order.id,
    time: order.createTime,
    item(): PurchaseItem {
      const { product, agriculturalOrderStatus, createTime } = order
      const { afterId, afterSalesStatus, platformIntervention } = caseFields
      // Relies on the numbers in `SupplyOrderState`: every state above `shipped` counts as over,
      // except an asked refund, which is still undecided. A new state has to be numbered with this
      // in mind.
      const isOver = agriculturalOrderStatus > shipped && agriculturalOrderStatus !== refundAsked
      // A product that is no longer stored counts as not on sale. The mark is still set only if
      // the order is over too.
      const isOnSale = db.supplies.some(one => one.id === order.amId && one.productStatus === SupplyState.onSale)
      const { area, detailedAddress, contactInformation } = receiverOf(db, order)
      // Names, price and quantity are read from the order, so they don't depend on the product
      // still being stored. `context` is the first entry of `stepsOf`, and undefined if there are
      // no steps.
      return {
        type: OrderItemKind.purchase, orderId: order.id, mainOrderId: order.mainOrderId, userId: product.createBy, createBy: order.createBy,
        interpriseId: product.affiliatedCompany, ...shopOf(db, order), agriculturalOrderStatus, deliveryType: order.deliveryType, afterId, afterSalesStatus, platformIntervention,
        evaluationStatus: order.evaluationStatus, createTime, createOrderTime: createTime, specificationImage: order.specificationImage,
        isShelves: isOver && !isOnSale ? offSale : '', agriculturalMaterialName: order.agriculturalMaterialName, agriculturalMaterialId: order.amId,
        formName: order.formName, unitPrice: order.specificationUnitPrice, orderQuantity: order.orderQuantity, noReason: product.noReason,
        totalOrderPrice: order.totalOrderPrice, context: stepsOf(order)[0]?.context, trackingNumber: order.trackingNumber, logisticsCompany: order.logisticsCompany,
        area, detailedAddress, contactInformation,
      }
    },
  }
}

/** All orders of the user, on either side, newest first. */
function rowsOf(db: Database, user: User): Row[] {
  // Has to run before any state is read; otherwise an order that it cancels would still be listed
  // and counted as one to pay.
  cancelLate(db)
  // Orders that the user has removed drop out here, and with that from the list and from the
  // counts.
  const isShown = (one: { id: string }) => isInOwnList(db, user, one)
  const { unpaid, cancelled } = SupplyOrderState
  // A shop sees an order only once it is paid
  const concerns = (one: StoredSupplyOrder) =>
    one.createBy === user.id || (one.product.createBy === user.id && ![unpaid, cancelled].includes(one.agriculturalOrderStatus))
  // Enrolments are gone through twice, because publisher and worker get different kinds of entry.
  // A hire or purchase gives one row, and its function finds the user's side from `createBy`. The
  // sort then mixes the kinds by time.
  return [
    ...db.enrolments.filter(one => one.createBy === user.id && isShown(one)).map(one => postedWork(db, one)),
    ...db.enrolments.filter(one => one.workerNumber === user.id && isShown(one)).map(one => ownJob(db, one)),
    ...db.hireOrders.filter(one => [one.createBy, one.sellerId].includes(user.id) && isShown(one)).map(one => hire(db, user, one)),
    ...db.supplyOrders.filter(one => concerns(one) && isShown(one)).map(one => purchase(db, user, one)),
  ].sort((a, b) => b.time.localeCompare(a.time))
}

on('GET sys/orderForGoods/getOrderForGoods', ({ data, user, db }) => {
  // A missing, zero or non-numeric state becomes `none`, and the filter below then lets every
  // order through.
  const tab: Tab = Number(data.state) || none
  // Paging comes before `item()`: with 200 orders and a page of 10, only ten entries are built,
  // each with its lookups.
  return paged(rowsOf(db, user).filter(one => !tab || one.tab === tab), data).records.map(one => one.item())
})

// The tab "我的" sends this request for visitors too
onPublic('GET sys/orderForGoods/getOrderForGoodsNumber', ({ user, db }): OrderCounts => {
  // A visitor gets zeros in the same shape, so the app needs no special case.
  if (!user) return { unpaid: 0, unshipped: 0, toBeReceived: 0, refund: 0 }
  const rows = rowsOf(db, user)
  const count = (tab: Tab) => rows.filter(one => one.tab === tab).length
  // `refund` isn't the size of a tab: it counts the open after-sales cases that the user has
  // started. An order can therefore be counted here and under a tab as well.
  return { unpaid: count(pay), unshipped: count(start), toBeReceived: count(finish), refund: db.afterSales.filter(one => one.createBy === user.id && isCaseOpen(one)).length }
})

// Running orders can't be removed: the user would have no way back to them
on('DELETE sys/orderForGoods/remover', ({ data, user, db }) => {
  // Searching the user's own rows means that nobody can remove an order they have no part in. An
  // unknown id, or one removed before, changes nothing.
  const row = rowsOf(db, user).find(one => one.id === String(data.id))
  // An order under `rate` isn't running any more, so it may be removed without a rating.
  if (row && [pay, start, finish].includes(row.tab)) refuse('订单还没有结束，不能删除')
  // The key joins user and order, such as `u1/o7`. The order itself stays stored, and the other
  // side goes on seeing it.
  if (row) db.hiddenOrders.add(`${user.id}/${row.id}`)
})
