import { landTypes, LeaseState } from '../../src/domain/landLease'
import { sayWithLinks, say, type AnswerFunction } from './question'
import { filtersIn } from './searchFilters'

const newLease: [string, string] = ['发布土地', '/pages/landRent/publishLand/publishLand']
const ownLeases: [string, string] = ['我发布的土地', '/pages/landRent/myLand/myLand']

/** Land for rent, best matches first. */
export const findLand: AnswerFunction = ({ db, plain, user }) => {
  const { place } = filtersIn(plain)
  const wanted = [place, ...landTypes, '大棚', '果园', '鱼塘'].filter(word => word && plain.includes(word)) as string[]
  const hits = (words: string) => wanted.filter(word => words.includes(word)).length
  const leases = db.landLeases.filter(one => one.isRelease === LeaseState.published && one.createBy !== user?.id)
  if (!leases.length) return say('现在还没有人往外租地，过一阵再来看看。')
  const best = leases.toSorted((a, b) => hits(b.chineseAddress + b.landIntroduction) - hits(a.chineseAddress + a.landIntroduction)).slice(0, 4)
  const prices = leases.map(one => Number(one.leasePrice)).filter(Boolean)
  const range = prices.length ? `，每亩每年${Math.min(...prices)}到${Math.max(...prices)}元` : ''
  return sayWithLinks(
    `乡亲们有${leases.length}块地往外转${range}。点开看详情，也可以看全部：`,
    ...best.map(({ id, title, leasePrice }): [string, string, string] =>
      [title, `/pages/landRent/lendDetail/lendDetail?id=${id}`, leasePrice ? `${leasePrice}元/亩` : '面议']),
    ['全部土地', '/pages/landRent/landRent'],
  )
}

export const offerLand: AnswerFunction = () => sayWithLinks('说清楚几亩、什么地、多少钱，发布以后乡亲们就能看到：', newLease, ownLeases)

export const showOwnLand: AnswerFunction = () => sayWithLinks('您发布的土地都在这里，可以取消，也可以重新发布：', ownLeases, newLease)
