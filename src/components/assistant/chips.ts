import { ref } from 'vue'
import { loadTreeData } from '@/api/machinery'
import type { CategoryNode } from '@/domain/dictionary'
import { useRetryOnTap } from '@/kit'
import publish from '@/static/version125/fabu.svg'
import wells from '@/static/version125/guangai.svg'
import prices from '@/static/version125/jiage.svg'
import machines from '@/static/version125/nongjinongju.svg'
import workers from '@/static/version125/nongminshuju.svg'
import waterCard from '@/static/version125/shuika.svg'

export interface Chip {
  text: string
  picture: string
  /** question that a tap sends; without it, a tap opens the machine categories */
  question?: string
  /** for questions about things nearby: "before" waits for the position, "meanwhile" sends the question at once */
  locate?: 'meanwhile' | 'before'
}

export const chips: Chip[] = [
  { text: '找农机', picture: machines, locate: 'meanwhile' },
  { text: '找农人', picture: workers, question: '帮我找农人', locate: 'meanwhile' },
  { text: '农产品价格', picture: prices, question: '查看今天农产品价格' },
  { text: '发农活', picture: publish, question: '我要发布农活', locate: 'meanwhile' },
  { text: '灌溉设备', picture: wells, question: '帮我找灌溉设备', locate: 'before' },
  { text: '灌溉水卡', picture: waterCard, question: '灌溉水卡怎么使用' },
]

/** Machine categories that the user can choose by picture. */
export function useCategories() {
  const categories = ref<CategoryNode[]>([])

  const load = useRetryOnTap(async () => {
    const kinds = (await loadTreeData({ pcode: 'C06' })).filter(one => one.title === '农机')
    for (const { key } of kinds) categories.value = await loadTreeData({ pid: key })
  })

  return { categories, load }
}
