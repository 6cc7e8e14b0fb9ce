import { ref, shallowRef } from 'vue'
import { addrById, addrList } from '@/api/address'
import { getShippingFee } from '@/api/interaction'
import { getDefaultAddress } from '@/api/order'
import type { ReceivingAddress } from '@/domain/address'
import type { Postage } from '@/domain/checkout'
import type { CheckoutLine } from '@/domain/supply'
import { storage } from '@/kit'
import { recordsOf } from '@/utils/records'

/** Where the lines of a checkout go, and the postage of each. A question that fails leaves what was known as it is. */
export function useDelivery(lines: CheckoutLine[]) {
  const createBy = storage.get('userid')
  const address = shallowRef<ReceivingAddress>()
  const postage = shallowRef<Postage[]>()
  /** the first search for an address has ended, whether one was found or not */
  const searched = ref(false)
  /** id of the address that the person has picked in the address book */
  let picked = ''

  async function findAddress() {
    const choice = storage.get<ReceivingAddress>('storage_key')
    storage.remove('storage_key')
    if (choice) {
      picked = choice.id
      return choice
    }
    // The address book may have changed it since
    const kept = picked ? await addrById(picked) : undefined
    if (kept?.id) return kept
    const usual = await getDefaultAddress({ defaultAddress: 1, createBy })
    return usual?.id ? usual : recordsOf<ReceivingAddress>(await addrList({ createBy, pageNo: 1, pageSize: 1 }))[0]
  }

  const askPostage = async ({ templateId, purchaseQuantity, specificationUnitPrice }: CheckoutLine): Promise<Postage> =>
    (templateId
      ? getShippingFee({ templateId, orderQuantity: purchaseQuantity, orderWeight: '', amount: specificationUnitPrice, address: address.value?.area })
      : 0)

  /** Asks for what is not known; an answer that fails costs no other. */
  const complete = (known: Postage[] = []) =>
    Promise.all(lines.map((line, index) => known[index] ?? askPostage(line).catch(() => undefined)))

  let turns = 0
  let settled = Promise.resolve()
  async function find(): Promise<void> {
    const turn = ++turns
    const found = await findAddress().catch(() => address.value)
    // Whoever waits for an earlier turn waits for the newest
    if (turn !== turns) return settled
    address.value = found
    searched.value = true
    const answers = await complete()
    if (turn !== turns) return settled
    postage.value = answers
  }

  return {
    address,
    postage,
    searched,
    /** Finds out both anew. */
    settle: () => void (settled = find()),
    /** Waits for the postage that is under way, and asks again for what failed. */
    async finish() {
      await settled
      return (postage.value = await complete(postage.value))
    },
  }
}
