import dayjs from 'dayjs'
import { changedOnClosing } from '../core/closing'
import { seed, stamp } from '../core/database'
import { stableRandom } from './places'
import { people } from './users'

interface StoredReply {
  id: string
  /** order id of the rating */
  correlationId: string
  createBy: string
  commentContent: string
  createTime: string
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    ratingReplies: StoredReply[]
  }
}

const words = ['谢谢分享，正想买呢。', '我家也用的这个，确实不错。', '请问是送货上门吗？', '是的，电话打过去当天就安排。', '跟我上次遇到的一样。', '离我们村远不远？']

seed('ratingReplies', ({ ratings, users }) => {
  const writers = users.filter(one => one.id !== people.service.id)
  return ratings.flatMap(({ orderId, evaluationTime }, ratingIndex) =>
    // Most ratings have one reply or none, a few have many
    Array.from({ length: Math.floor(16 * stableRandom(orderId, 'replies') ** 4) }, (_, index): StoredReply => ({
      id: `193${String(ratingIndex * 20 + index).padStart(16, '0')}`,
      correlationId: orderId,
      createBy: writers[(ratingIndex * 7 + index * 5) % writers.length]!.id,
      commentContent: words[(ratingIndex + index) % words.length]!,
      createTime: stamp(dayjs(evaluationTime).add(index * 3 + 1, 'hour')),
    }))).sort((a, b) => b.createTime.localeCompare(a.createTime))
})

changedOnClosing('ratingReplies', { createBy: '' })
