import { queryAgriculturalMaterialListApp } from '@/api/supplyList'
import type { SupplyItem } from '@/domain/feedItem'
import { onShow, usePage, usePagedList } from '@/kit'

/** Produce in a list that begins anew whenever its page shows. `wanted` says which. */
export function useGoods(wanted: () => object) {
  const { scroller } = usePage()
  const goods = usePagedList<SupplyItem>(asked => queryAgriculturalMaterialListApp({ ...wanted(), ...asked }), { ends: 'empty' })
  onShow(() => {
    // On the way back the browser would run after the place that was left, and ask for page after page until it is there
    scroller()?.style.setProperty('overflow-anchor', 'none')
    void goods.reload()
  })
  return goods
}
