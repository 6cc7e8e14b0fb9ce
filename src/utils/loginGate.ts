import { usePage, type Handover } from '@/kit'
import { me } from '@/store/me'

/** Opens pages that need an account; who has none, or is signed out, comes to the login page. */
export function useLoginGate() {
  const page = usePage()
  return (address: string, handover?: Handover) =>
    me.id ? page.navigateTo(address, handover) : page.navigateTo('/pages/login/login')
}
