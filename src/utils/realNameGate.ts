import { getUserProfile } from '@/api/user'
import { type PageAddress, showToast, useAction, usePage } from '@/kit'
import { me, updateMe } from '@/store/me'

/** Loads whether the user's real name is verified. */
export async function loadAuth() {
  const userId = me.id
  if (!userId) return
  const profile = await getUserProfile({ userId })
  updateMe({ auth: profile.sysUser?.identity === '已认证' ? '1' : '0' })
}

/** Returns a function that opens a page which needs a verified real name. Other users get to the verification form instead. */
export function useRealNameGate() {
  const page = usePage()
  return useAction(async (address: PageAddress) => {
    if (me.auth !== '0') return page.navigateTo(address)
    showToast('未实名认证', { icon: 'error' })
    await page.wait(1000)
    page.navigateTo('/pages/setup/authentication/authentication')
  })
}
