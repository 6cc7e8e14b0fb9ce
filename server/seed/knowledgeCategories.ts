import { CategoryKind, type KnowledgeCategory } from '../../src/domain/news'
import { seed } from '../core/database'

declare module '../core/database' {
  interface Database {
    /** in the order in which they are shown */
    knowledgeCategories: KnowledgeCategory[]
  }
}

/** The first category opens the list of varieties. */
const knowledge = [
  ['品种库', 'produce/corn'], ['种植技术', 'works/plant-seedlings'], ['养殖技术', 'works/herd-sheep'], ['植保', 'supplies/knapsack-sprayer'],
  ['农机', 'machines/tractor'], ['土肥', 'supplies/compound-fertilizer'], ['政策', 'tiles/book'],
]
const news = ['惠农政策', '种植', '养殖', '农机动态', '市场行情', '气象', '乡里乡亲', '通知']

seed('knowledgeCategories', () => [
  ...knowledge.map(([name, icon]) => ({ name, icon: `/${icon}.svg`, type: CategoryKind.knowledge })),
  ...news.map(name => ({ name, icon: '/tiles/news.svg', type: CategoryKind.news })),
].map(({ name, icon, type }, index) => ({
  id: `192000000000000${String(index + 1).padStart(4, '0')}`,
  knowledgeInformationName: name!,
  knowledgeInformationIcon: icon,
  knowledgeInformationType: type,
})))
