import { type Owner, takesOrders } from '@/domain/details'
import { showToast, storage, usePage } from '@/kit'
import { useLoginGate } from '@/utils/loginGate'
import { useFollow } from './follow'

/** How the person deals with whoever offers the item of this page. `type` is 1 for a product, 2 for a machine. */
export function useSeller(type: 1 | 2, id: string) {
  const page = usePage()
  const open = useLoginGate()
  const { concern, follow } = useFollow(type)
  const store = ({ companyId, affiliatedCompany }: Owner) => follow(type === 1 ? companyId : affiliatedCompany)

  const noShop = () => showToast('暂未开通店铺', { duration: 1000 })

  function chat({ affiliatedCompany, createBy, businessLicenseName, userId, realName }: Owner) {
    const [toUser, name] = affiliatedCompany ? [createBy, businessLicenseName] : [userId, realName]
    if (name || !storage.get('userid')) open('/pages/chatPages/chatPersonal/chatPersonal', { toUser, name, type, id })
    else noShop()
  }

  /** Whether an order can go on from here; if not, the person learns why or comes to the login page. */
  function mayOrder(item: Parameters<typeof takesOrders>[0]) {
    if (!takesOrders(item)) showToast('暂未认证不能下单')
    else if (!storage.get('userid')) page.navigateTo('/pages/login/login')
    else return true
    return false
  }

  return { concern, store, noShop, chat, mayOrder }
}
