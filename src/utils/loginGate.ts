import { type PageAddress, usePage } from '@/kit'
import type { HandoverTo } from '@/kit/pageTable'
import { me } from '@/store/me'

/** Returns a function that opens a page which needs a login. Visitors get to the login page instead. */
export function useLoginGate() {
  const page = usePage()
  return <Address extends PageAddress>(address: Address, ...handover: HandoverTo<Address>) =>
    me.id ? page.navigateTo(address, ...handover) : page.navigateTo('/pages/login/login')
}
