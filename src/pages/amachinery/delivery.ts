import { type Ref, shallowRef } from 'vue'
import { addrList } from '@/api/address'
import { getShippingFee } from '@/api/interaction'
import { getDefaultAddress } from '@/api/order'
import type { ReceivingAddress } from '@/domain/address'
import type { Postage } from '@/domain/checkout'
import type { CheckoutLine } from '@/domain/supply'
import { storage, useLoaded, usePage } from '@/kit'
import { isLoadFault } from '@/kit/outcome'
import { recordsOf } from '@/kit/records'
import { me } from '@/store/me'
import { useDraft } from '@/utils/draft'

/** Delivery address of a checkout, and the postage of each line. */
export function useDelivery(lines: Ref<CheckoutLine[]>) {
  const postage = shallowRef<Postage[]>()
  const { handed } = usePage<'pages/amachinery/amachinery'>()
  const pickedOnTop = useDraft('address of the checkout on top')
  /** id of the address that the user has picked in the address book. Only a reloaded checkout, which no page has opened, takes it over. */
  let pickedId = handed.count ? '' : pickedOnTop.value

  const firstAddresses = async (pageSize: number) => recordsOf<ReceivingAddress>(await addrList({ createBy: me.id, pageNo: 1, pageSize }))

  const address = useLoaded(async () => {
    const picked = storage.get('storage_key')
    storage.remove('storage_key')
    if (picked) pickedId = picked.id
    pickedOnTop.value = pickedId
    if (picked) return picked
    // The picked address may have been edited or deleted in the meantime
    const known = pickedId && (await firstAddresses(1000)).find(one => one.id === pickedId)
    if (known) return known
    const usual = await getDefaultAddress({ defaultAddress: 1, createBy: me.id })
    return usual?.id ? usual : (await firstAddresses(1))[0]
  })

  async function loadPostage({ templateId, purchaseQuantity, specificationUnitPrice }: CheckoutLine): Promise<Postage> {
    if (!templateId || !purchaseQuantity) return 0
    return getShippingFee({ templateId, orderQuantity: purchaseQuantity, orderWeight: '', amount: specificationUnitPrice, address: address.value.value?.area })
  }

  /** Loads the postage that is still missing. One failed request doesn't discard the others. */
  const loadMissingPostage = (known: Postage[] = []) =>
    Promise.all(lines.value.map((line, index) => known[index] ?? loadPostage(line).catch(() => undefined)))

  let loads = 0
  let newestLoad = Promise.resolve()
  async function loadAll(): Promise<void> {
    const thisLoad = ++loads
    await address.load()
    // A newer load has started: wait for that one
    if (thisLoad !== loads) return newestLoad
    const loaded = await loadMissingPostage()
    if (thisLoad !== loads) return newestLoad
    postage.value = loaded
  }
  /** Loads the address, and the postage to it. */
  const load = () => (newestLoad = loadAll())

  return {
    address: address.value,
    addressState: address.state,
    postage,
    load,
    /** Waits for the running load, retries what failed, and returns the postage. */
    async complete() {
      await newestLoad
      if (isLoadFault(address.state.value)) await load()
      return (postage.value = await loadMissingPostage(postage.value))
    },
  }
}
