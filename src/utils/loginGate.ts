import { storage, usePage, type Handover } from '@/kit'

/** Opens pages that need an account; who has none, or is signed out, comes to the login page. */
export function useLoginGate() {
  const page = usePage()
  return (address: string, handover?: Handover) =>
    storage.get('userid') ? page.navigateTo(address, handover) : page.navigateTo('/pages/login/login')
}
