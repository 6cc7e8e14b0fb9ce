import { productOrdersListNew } from '@/api/order'
import { anyCase } from '@/domain/afterSales'
import { me } from '@/store/me'

/** The after-sales cases that the user has opened on an order. The order itself doesn't say whose case it is. */
export async function ownCasesOn(orderId: string) {
  const cases = await productOrdersListNew({ createBy: me.id, ...anyCase, pageNo: 1, pageSize: 1000 })
  return cases.filter(one => one.orderId === orderId)
}
