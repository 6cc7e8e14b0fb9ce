import { ItemKind, type Owner, takesOrders } from '@/domain/details'
import { FollowKind } from '@/domain/mark'
import { showToast, usePage } from '@/kit'
import { me } from '@/store/me'
import { useLoginGate } from '@/utils/loginGate'
import { useFollow } from './follow'

/** What the user can do with the seller on an item's detail page: follow, chat and order. */
export function useSeller(type: ItemKind, id: string) {
  const page = usePage()
  const open = useLoginGate()
  const { concern, follow } = useFollow(type === ItemKind.supply ? FollowKind.shop : FollowKind.enterprise)
  /** Follows the seller's shop or enterprise, or stops following it. */
  const store = ({ companyId, affiliatedCompany }: Owner) => follow(type === ItemKind.supply ? companyId : affiliatedCompany)

  const showNoShop = () => showToast('暂未开通店铺', { duration: 1000 })

  function chat({ affiliatedCompany, createBy, businessLicenseName, userId, realName }: Owner) {
    const [toUser, name] = affiliatedCompany ? [createBy, businessLicenseName] : [userId, realName]
    if (me.id && toUser === me.id) showToast('暂不支持此聊天')
    else if (name || !me.id) open('/pages/chatPages/chatPersonal/chatPersonal', { toUser, name, type, id })
    else showNoShop()
  }

  /** Tells whether the user may order the item. If not, shows the reason or opens the login page. */
  function mayOrder(item: Parameters<typeof takesOrders>[0]) {
    if (!takesOrders(item)) showToast('暂未认证不能下单')
    else if (!me.id) page.navigateTo('/pages/login/login')
    else return true
    return false
  }

  return { concern, store, showNoShop, chat, mayOrder }
}
