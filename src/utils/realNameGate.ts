import { showToast, useAction, usePage } from '@/kit'
import { me } from '@/store/me'

/** For pages that need a verified real name: users without one get to its form instead. */
export function useRealNameGate() {
  const page = usePage()
  return useAction(async (address: string) => {
    if (me.auth !== '0') return page.navigateTo(address)
    showToast('未实名认证', { icon: 'error' })
    await page.wait(1000)
    page.navigateTo('/pages/setup/authentication/authentication')
  })
}
