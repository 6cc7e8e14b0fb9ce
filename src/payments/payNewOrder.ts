import pageFiles from 'virtual:page-files'
import { emitAppEvent, showToast, type usePage } from '@/kit'
import type { HandoverTo } from '@/kit/pageTable'

const payPage = '/pages/pay/pay'

/** Goes from a checkout to the payment of the order that it has just placed, but doesn't pull users away who have opened another page meanwhile. */
export function payNewOrder(page: ReturnType<typeof usePage>, ...order: HandoverTo<typeof payPage>) {
  if (page.isOnTop()) return page.navigateTo(payPage, ...order)
  showToast('已下单，请到“订单”付款')
  // The list of orders may be open
  emitAppEvent('refreshData')
  // A covered checkout would order again when the user comes back to it
  page.redirectTo(payPage, ...order)
}

/** Checkouts call this before they read what is ordered. Without the code of the payment page, users would go back to them and order again. */
export const loadPayPage = () => pageFiles['pages/pay/pay']!()
