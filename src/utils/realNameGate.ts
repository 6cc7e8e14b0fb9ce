import { showToast, useAction, usePage } from '@/kit'
import { me } from '@/store/me'

/** Opens pages for people who have proved who they are; whoever is known not to have comes to the page where they do. */
export function useRealNameGate() {
  const page = usePage()
  return useAction(async (address: string) => {
    if (me.auth !== '0') return page.navigateTo(address)
    showToast('未实名认证', { icon: 'error' })
    await page.wait(1000)
    page.navigateTo('/pages/setup/authentication/authentication')
  })
}
