import { queryAgriculturalMaterialListApp } from '@/api/supplyList'
import { feedItemId, type SupplyItem } from '@/domain/feedItem'
import type { SuppliesAsked } from '@/domain/listFilter'
import { onShow, usePage, usePagedList } from '@/kit'

/** List of farm produce that is reloaded whenever its page shows. `filter` returns the fields by which the server selects the products. */
export function useGoods(filter: () => SuppliesAsked) {
  const { scroller } = usePage()
  const goods = usePagedList<SupplyItem>(paging => queryAgriculturalMaterialListApp({ ...filter(), ...paging }), { ends: 'empty', idOf: feedItemId })
  onShow(goesOn => {
    if (goesOn) return goods.refresh()
    // With scroll anchoring, the browser would keep the old scroll position, and the list would load page after page to reach it
    scroller()?.style.setProperty('overflow-anchor', 'none')
    void goods.reload()
  })
  return goods
}
