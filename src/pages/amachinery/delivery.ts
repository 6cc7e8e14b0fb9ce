import { type Ref, shallowRef } from 'vue'
import { addrList } from '@/api/address'
import { getShippingFee } from '@/api/interaction'
import { getDefaultAddress } from '@/api/order'
import type { ReceivingAddress } from '@/domain/address'
import type { Postage } from '@/domain/checkout'
import type { CheckoutLine } from '@/domain/supply'
import { storage, useLoaded } from '@/kit'
import { me } from '@/store/me'
import { isMissed } from '@/utils/outcome'
import { recordsOf } from '@/utils/records'

/** Where the lines of a checkout go, and the postage of each. A question that fails leaves what was known as it is. */
export function useDelivery(lines: Ref<CheckoutLine[]>) {
  const postage = shallowRef<Postage[]>()
  /** id of the address that the person has picked in the address book */
  let picked = ''

  const firstOf = async (pageSize: number) => recordsOf<ReceivingAddress>(await addrList({ createBy: me.id, pageNo: 1, pageSize }))

  const found = useLoaded(async () => {
    const choice = storage.get<ReceivingAddress>('storage_key')
    storage.remove('storage_key')
    if (choice) {
      picked = choice.id
      return choice
    }
    // The address book may have changed it since, or no longer have it
    const kept = picked && (await firstOf(1000)).find(one => one.id === picked)
    if (kept) return kept
    const usual = await getDefaultAddress({ defaultAddress: 1, createBy: me.id })
    return usual?.id ? usual : (await firstOf(1))[0]
  })

  const askPostage = async ({ templateId, purchaseQuantity, specificationUnitPrice }: CheckoutLine): Promise<Postage> =>
    (templateId && purchaseQuantity
      ? getShippingFee({ templateId, orderQuantity: purchaseQuantity, orderWeight: '', amount: specificationUnitPrice, address: found.value.value?.area })
      : 0)

  /** Asks for what is not known; an answer that fails costs no other. */
  const complete = (known: Postage[] = []) =>
    Promise.all(lines.value.map((line, index) => known[index] ?? askPostage(line).catch(() => undefined)))

  let turns = 0
  let settled = Promise.resolve()
  async function find(): Promise<void> {
    const turn = ++turns
    await found.load()
    // Whoever waits for an earlier turn waits for the newest
    if (turn !== turns) return settled
    const answers = await complete()
    if (turn !== turns) return settled
    postage.value = answers
  }
  /** Finds out both anew. */
  const settle = () => (settled = find())

  return {
    address: found.value,
    /** how the search for the address stands */
    search: found.state,
    postage,
    settle,
    /** Waits for what is under way, and asks again for what failed. */
    async finish() {
      await settled
      if (isMissed(found.state.value)) await settle()
      return (postage.value = await complete(postage.value))
    },
  }
}
