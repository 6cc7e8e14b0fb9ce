import { changedOnClosing } from '../core/closing'
import { daysAgo, isDemoRecord, seed } from '../core/database'
import { stableRandom } from './places'
import { people } from './users'

/** A buyer's rating of a product, or a renter's rating of a machine. */
export interface StoredRating {
  /** also the id of the rating */
  orderId: string
  /** id of the product or machine */
  itemId: string
  createBy: string
  /** 1 to 5, by halves; 0 when none were given */
  stars: number
  evaluationContent: string
  /** both hold stored paths joined by "," */
  images?: string
  evaluationChartView?: string
  evaluationTime: string
}

/** The part of a rating that the user enters. */
export type RatingInput = Pick<StoredRating, 'stars' | 'evaluationContent' | 'images' | 'evaluationChartView'>

declare module '../core/database' {
  interface Database {
    /** the newest first */
    ratings: StoredRating[]
  }
}

const samples: Record<string, [stars: number, text: string][]> = {
  supplies: [
    [5, '用了两季了，效果跟老板说的一样，今年又来拿货。'],
    [5, '包装结实，送到地头没有破袋。价格比镇上便宜。'],
    [5, '第一次买，先用了三亩地，邻居看了也要买。'],
    [4, '质量没问题，就是下雨天晚送了一天。'],
    [5, '发货快，第二天就到了，说明写得清楚，老人也看得懂。'],
    [2, '袋子破了个口，撒了小半袋，等了一个星期才补来。'],
  ],
  produce: [
    [5, '新鲜，家里老人孩子都爱吃，吃完再来。'],
    [4, '个头匀称，有两个磕碰的，卖家马上补了钱。'],
    [5, '自家地里种的就是不一样，味道很正。'],
    [5, '分量足，包得仔细，送亲戚也拿得出手。'],
  ],
  machines: [
    [5, '机手到得准时，干活利索，地头也收得干净。'],
    [5, '二十亩地一上午就干完了，邻居明天也约他。'],
    [3, '活干得还行，比说好的晚到了两个钟头。'],
    [5, '机器新，倒伏的麦子也收上来了，几乎没有掉粒。'],
    [5, '价格公道，干完验过地才确认，放心。'],
  ],
}

seed('ratings', ({ supplies, machines, users }) => {
  const items = [
    ...supplies.map(one => ({ ...one, picture: one.detailedDiagram })),
    ...machines.map(one => ({ ...one, picture: one.workPhoto.split(',')[1]! })),
  ]
  return items.filter(one => isDemoRecord(one.id)).flatMap(({ id, createBy, picture }, itemIndex) => {
    const texts = samples[picture.startsWith('/supplies') ? 'supplies' : picture.startsWith('/produce') ? 'produce' : 'machines']!
    const buyers = users.filter(one => ![createBy, people.newcomer.id, people.service.id].includes(one.id))
    // Some products and machines have no ratings
    return texts.slice(0, Math.floor(stableRandom(id, 'reviews') * (texts.length + 1))).map((_, index): StoredRating => {
      const [stars, evaluationContent] = texts[(itemIndex + index) % texts.length]!
      return {
        orderId: `192${String(itemIndex * 10 + index).padStart(16, '0')}`,
        itemId: id,
        createBy: buyers[(itemIndex * 5 + index * 3) % buyers.length]!.id,
        stars,
        evaluationContent,
        evaluationChartView: index % 2 ? '' : picture,
        evaluationTime: daysAgo(3 + ((itemIndex * 7 + index * 11) % 80), index),
      }
    })
  }).sort((a, b) => b.evaluationTime.localeCompare(a.evaluationTime))
})

// The ratings stay, without the user's name
changedOnClosing('ratings', { createBy: '' })
