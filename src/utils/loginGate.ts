import { usePage, type Handover } from '@/kit'
import { me } from '@/store/me'

/** Returns a function that opens a page which needs a login. Visitors get to the login page instead. */
export function useLoginGate() {
  const page = usePage()
  return (address: string, handover?: Handover) =>
    me.id ? page.navigateTo(address, handover) : page.navigateTo('/pages/login/login')
}
