import { watch } from 'vue'
import { allChannels, type Channel, channels, type PayableOrder, type Payment } from '@/domain/payChannel'
import { emitAppEvent, inFront, showModal, showToast, storage, type usePage } from '@/kit'
import { ignoreRefusal, isOutcome } from '@/kit/outcome'
import { me } from '@/store/me'
import { offerServiceCall } from '@/utils/offerServiceCall'
import { untilAnswered } from '@/utils/untilAnswered'
import { arePaid, isOwnTrade, isSuccess, type OrderState, readOrder, readStates, readTrade, report } from './payableOrders'

/*
 * How nobody pays twice, and no payment gets lost:
 *
 * - Whether an order is paid is read from the order itself. A successful payment at WeChat proves little, because WeChat knows only an
 *   id that all orders of a checkout, or all workers of a farm work, share.
 * - The server hears of payments late, so "not paid yet" doesn't mean "not paid". A payment is open from the moment when WeChat or Alipay
 *   opens until its orders are paid, WeChat or Alipay says "failed" or "cancelled", or the server says that it is closed. All that time it
 *   stays on the phone, also after a logout, and the app asks the user before it takes more money for the order or cancels it.
 * - The server learns of a payment with Alipay, and of every recharge, from the app: this report marks the order as paid. It is repeated
 *   while the order is unpaid, but not later, because it would set a shipped order back.
 * - An order that was not paid in time may be cancelled although the user has paid. It is reported once, too. One that somebody has
 *   cancelled is not, because the report could revive it. If it stays cancelled, the user reads who helps to get the money back.
 */

const allPayments = () => storage.get('openPayments') || []
const ownPayments = () => allPayments().filter(one => one.payer === me.id)

const isSame = (a: Payment, b: Payment) => a.payer === b.payer && a.channel === b.channel && a.orderId === b.orderId
const stored = (payment: Payment) => allPayments().find(one => isSame(one, payment))
const others = (payment: Payment) => allPayments().filter(one => !isSame(one, payment))

const keep = (payment: Payment) => storage.set('openPayments', [...others(payment), payment])
function forget(payment: Payment): undefined {
  if (others(payment).length) storage.set('openPayments', others(payment))
  else storage.remove('openPayments')
}
function note(payment: Payment, news: Partial<Payment>) {
  const known = stored(payment)
  if (known) keep({ ...known, ...news })
}

export const newPayment = (order: PayableOrder, channel: Channel): Payment => ({ ...order, channel, payer: me.id, since: Date.now() })

const targetsOf = ({ target, orderId }: Pick<PayableOrder, 'target' | 'orderId'>) => (target ?? orderId).split(',')
/** The user's open payments for an order or a water card, also those for several orders together. */
const paymentsFor = (order: Pick<PayableOrder, 'target' | 'orderId'>) =>
  ownPayments().filter(one => !one.isTold && targetsOf(one).some(id => targetsOf(order).includes(id)))

async function tellWhoHelps(payment: Payment): Promise<undefined> {
  await offerServiceCall('订单已取消，但您可能付过款', `请核对${channels[payment.channel].text}的账单。如果扣了钱又没有退回，`)
  // The dialog also closes when another user logs in
  if (me.id === payment.payer) forget(payment)
}

/** The server knows of a payment. An order shows this to its user, but a recharge has no page of its own. */
function endReport(payment: Payment) {
  if (payment.type !== 'WaterCard' || stored(payment)?.isTold) forget(payment)
  else note(payment, { isReported: true })
}
/** The user has been told that a recharge was paid, and can now make the next one without being asked. */
export function endRecharge(payment: Payment) {
  if (stored(payment)?.isReported) forget(payment)
  else note(payment, { isTold: true })
}

/** A payment that nobody has to be asked about any more is forgotten after this time, in ms: money that has not come by then won't come. */
const longestDelay = 86_400_000

/** `paid`: the money is there. `unclear`: the user may have paid. Undefined: this payment changes nothing any more. */
type Outcome = 'paid' | 'unclear' | undefined

async function settleOnce(one: Payment, knownTrade?: string): Promise<Outcome> {
  const payment = stored(one)
  if (!payment || payment.isReported) return payment && 'paid'
  // No states: the server refuses to show the orders
  const states = await readStates(payment).catch(ignoreRefusal) ?? []
  if (arePaid(states)) {
    endReport(payment)
    return 'paid'
  }
  const trade = knownTrade ?? await readTrade(payment).catch(ignoreRefusal)
  if (trade === 'TRADE_CLOSED') return forget(payment)

  const isUnpaid = states.includes('unpaid')
  if (!isSuccess(trade) || !states.length) {
    if (states.includes('cancelled')) note(payment, { isDenied: true })
    const isOver = (payment.isDenied || !isUnpaid) && Date.now() - payment.since > longestDelay
    return isOver ? forget(payment) : 'unclear'
  }
  if (isUnpaid) {
    if (!isOwnTrade(payment)) return 'unclear'
    if (await report(payment, states, 'unpaid')) endReport(payment)
    return 'paid'
  }
  const isLate = !payment.isDenied && states.includes('late')
  return isLate && await report(payment, states, 'late') ? forget(payment) : tellWhoHelps(payment)
}

const inProgress = new Map<string, Promise<Outcome>>()

/** Finds out what has become of a payment, and reports it if necessary. `trade` is its state, if that was just read. */
export function settle(payment: Payment, trade?: string) {
  const key = `${payment.channel} ${payment.orderId}`
  const outcome = inProgress.get(key) ?? settleOnce(payment, trade).finally(() => inProgress.delete(key))
  inProgress.set(key, outcome)
  return outcome
}

const unreported = () => ownPayments().filter(one => !one.isReported)
let nextRound: ReturnType<typeof setTimeout> | undefined

/**
 * Settles the user's open payments: when the app starts, because it may have been closed while WeChat or Alipay was open, and again with
 * growing pauses, in ms, until the server knows of all of them. The user may have paid whenever the app comes back to the front.
 */
export async function settleAll(pause = 5000) {
  const open = unreported()
  await Promise.all(open.map(one => untilAnswered(() => settle(one)).catch(error => {
    if (!isOutcome(error)) throw error
  })))
  // The list of orders and the balance show their earlier state
  if (unreported().length < open.length) emitAppEvent('refreshData')
  settleLater(pause)
}
function settleLater(pause: number) {
  clearTimeout(nextRound)
  // After an expired login, the next one starts again
  if (me.token && unreported().length) nextRound = setTimeout(() => settleAll(2 * pause), pause)
}
watch(inFront, isInFront => isInFront && settleLater(5000))

/** Keeps a payment while WeChat or Alipay is open. `pay` returns whether the user has paid, or undefined if that is unknown. */
export async function openWallet(payment: Payment, pay: () => Promise<boolean | undefined>) {
  const earlier = stored(payment)
  keep(payment)
  const hasPaid = await pay()
  if (hasPaid === false) {
    // A late "not paid" says nothing if the payment has arrived meanwhile, or if the user has opened it again
    const known = stored(payment)
    if (known?.since !== payment.since || known.isReported) return
    if (earlier) keep(earlier)
    else forget(payment)
  }
  settleLater(5000)
  return hasPaid
}

/** Finds payments that the user has made on another phone, and of which the server hasn't heard yet. If that fails, the user can go on. */
export async function findPaidElsewhere(order: PayableOrder) {
  await Promise.all(allChannels.map(async channel => {
    const payment = newPayment(order, channel)
    if (!isOwnTrade(payment) || stored(payment)) return
    const trade = await readTrade(payment).catch(error => {
      if (!isOutcome(error)) throw error
    })
    if (isSuccess(trade)) keep(payment)
  }))
}

const questions = {
  pay: { message: '不要重复付款。', confirmText: '没付过，继续', cancelText: '先不付款' },
  cancel: { message: '付过款的订单请不要取消。', confirmText: '没付过，取消订单', cancelText: '先不取消' },
}

export const stateText = (state: Exclude<OrderState, 'unpaid'>) => (state === 'paid' ? '订单已付款' : '订单已取消')

type Page = Pick<ReturnType<typeof usePage>, 'wait'>

/**
 * Call this before you take money for a water card; for orders `checkOrder` does it. Finds out what has become of earlier payments. If that
 * is unclear, the user decides. Returns undefined if nothing stands in the way, otherwise the payment that has been made, or "unclear".
 */
export async function checkPayments(
  order: Pick<PayableOrder, 'target' | 'orderId'>, purpose: keyof typeof questions, page: Page, findOut = settle,
): Promise<Payment | 'unclear' | undefined> {
  for (const payment of paymentsFor(order)) {
    const outcome = await findOut(payment)
    // Never resolves on a closed page, so nothing is shown on another page
    await page.wait(0)
    if (outcome === 'paid') return payment
    if (!outcome || payment.isDenied) continue
    const { message, ...buttons } = questions[purpose]
    const isUnpaid = await showModal({ title: '您可能已经付过款', message: `微信或支付宝有一笔付款还没有结果。请先核对账单，${message}`, ...buttons })
    if (!isUnpaid) return 'unclear'
    note(payment, { isDenied: true })
  }
}

/**
 * Call this before you take money for an order, and before you cancel it, and go on only if it returns "unpaid": then nobody has paid, as
 * far as the server and the user know.
 */
export async function checkOrder(order: PayableOrder, purpose: keyof typeof questions, page: Page, findOut = settle): Promise<OrderState | 'unclear'> {
  const [state] = await Promise.all([readOrder(order), purpose === 'cancel' && findPaidElsewhere(order)])
  if (!paymentsFor(order).length) return state
  const earlier = await checkPayments(order, purpose, page, findOut)
  if (earlier) return earlier === 'unclear' ? earlier : 'paid'
  return readOrder(order)
}

/** Call this before you refund a paid order and cancel it. Otherwise the app would ask the user later what has become of the money. */
export const forgetPayments = (order: Pick<PayableOrder, 'orderId'>) => paymentsFor(order).forEach(one => forget(one))

/** Whether an unpaid order can be cancelled. If it has been paid or cancelled, the user reads that, and the page loads again. */
export async function canCancel(order: PayableOrder, page: Page, reload: () => unknown) {
  const state = await checkOrder(order, 'cancel', page)
  if (state === 'unpaid' || state === 'unclear') return state === 'unpaid'
  showToast(stateText(state))
  await reload()
  return false
}
