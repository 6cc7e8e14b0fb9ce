import { ref } from 'vue'
import { storeAdd, unFollow } from '@/api/order'
import type { FollowKind } from '@/domain/mark'
import { useAction, usePage } from '@/kit'
import { me } from '@/store/me'

/** Text of the button for a shop's `FollowState`. "已关注" means that the user follows. */
export const followText = (state?: number) => (state === 1 ? '已关注' : ' + 关注')

/** Button to follow a shop or enterprise. With `early`, unfollowing changes the button before the server has responded. */
export function useFollow(concernType: FollowKind, early = false) {
  const page = usePage()
  const concern = ref(followText())

  const follow = useAction(async (concernId?: string) => {
    if (!me.id) return page.navigateTo('/pages/login/login')
    const follows = concern.value === '已关注'
    const shop = { concernType, createBy: me.id, concernId }
    if (follows && early) concern.value = followText()
    await (follows ? unFollow(shop) : storeAdd(shop))
    concern.value = followText(follows ? undefined : 1)
  })

  return { concern, follow }
}
