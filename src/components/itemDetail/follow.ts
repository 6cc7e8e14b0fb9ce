import { ref } from 'vue'
import { storeAdd, unFollow } from '@/api/order'
import type { FollowKind } from '@/domain/mark'
import { useAction, usePage } from '@/kit'
import { me } from '@/store/me'

/** Button to follow a shop or enterprise. With `early`, unfollowing changes the button before the server has responded. */
export function useFollow(concernType: FollowKind, early = false) {
  const page = usePage()
  /** text of the button; "已关注" means that the user follows */
  const concern = ref(' + 关注')

  const follow = useAction(async (concernId?: string) => {
    if (!me.id) return page.navigateTo('/pages/login/login')
    const follows = concern.value === '已关注'
    const shop = { concernType, createBy: me.id, concernId }
    if (follows && early) concern.value = ' + 关注'
    await (follows ? unFollow(shop) : storeAdd(shop))
    concern.value = follows ? ' + 关注' : '已关注'
  })

  return { concern, follow }
}
