import { ref } from 'vue'
import { loadTreeData } from '@/api/machinery'
import type { CategoryNode } from '@/domain/dictionary'
import fabu from '@/static/version125/fabu.svg'
import guangai from '@/static/version125/guangai.svg'
import jiage from '@/static/version125/jiage.svg'
import nongjinongju from '@/static/version125/nongjinongju.svg'
import nongminshuju from '@/static/version125/nongminshuju.svg'
import shuika from '@/static/version125/shuika.svg'

export interface Chip {
  text: string
  picture: string
  /** asked with one tap; without a question the machines' categories open */
  question?: string
  /** is about what is near: "after" asks only when the place is known */
  place?: 'meanwhile' | 'after'
}

export const chips: Chip[] = [
  { text: '找农机', picture: nongjinongju, place: 'meanwhile' },
  { text: '找农人', picture: nongminshuju, question: '帮我找农人', place: 'meanwhile' },
  { text: '农产品价格', picture: jiage, question: '查看今天农产品价格' },
  { text: '发农活', picture: fabu, question: '我要发布农活', place: 'meanwhile' },
  { text: '灌溉设备', picture: guangai, question: '帮我找灌溉设备', place: 'after' },
  { text: '灌溉水卡', picture: shuika, question: '灌溉水卡怎么使用' },
]

/** The machines that can be looked for by picture. */
export function useCategories() {
  const categories = ref<CategoryNode[]>([])

  async function load() {
    const machines = (await loadTreeData({ pcode: 'C06' })).filter(one => one.title === '农机')
    for (const { key } of machines) categories.value = await loadTreeData({ pid: key })
  }

  return { categories, load }
}
