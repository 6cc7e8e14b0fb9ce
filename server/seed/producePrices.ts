import dayjs from 'dayjs'
import type { ProducePrice } from '../../src/domain/producePrice'
import { stamp } from '../core/database'
import { stableRandom } from './places'

const usualPrices: [name: string, picture: string, yuanPerJin: number][] = [
  ['小麦', 'wheat', 1.22], ['玉米', 'corn', 1.08], ['水稻', 'rice', 1.45], ['大豆', 'soybean', 2.55], ['大蒜', 'garlic', 3.6],
  ['洋葱', 'onion', 0.85], ['辣椒', 'chilli', 2.9], ['番茄', 'tomato', 2.2], ['黄瓜', 'cucumber', 1.9], ['白菜', 'cabbage', 0.62],
  ['土豆', 'potato', 1.15], ['苹果', 'apple', 3.2], ['桃', 'peach', 3], ['葡萄', 'grape', 5.5], ['草莓', 'strawberry', 11.8],
  ['西瓜', 'watermelon', 1.35], ['鸡蛋', 'egg', 4.25], ['猪肉', 'pork', 12.6],
]

const villageCity = '371700'
/** There are prices for these provinces only, and since this day. */
const provincesWithPrices = ['11', '12', '13', '14', '32', '34', '37', '41', '61']
const firstDay = '2024-01-01'

function priceOn(day: string, city: string, name: string, price: number) {
  const wave = Math.sin(dayjs(day).diff(firstDay, 'day') / 9 + 6 * stableRandom(name))
  const level = city === villageCity ? 1 : 0.92 + 0.2 * stableRandom(city, name)
  return Number((price * level * (1 + 0.08 * wave + 0.03 * stableRandom(name, day))).toFixed(2))
}

/** The date as "2025-03-05", or an empty text if there is no such day. */
function dayOf(date: string) {
  const day = date.split('-').map(part => part.padStart(2, '0')).join('-')
  return dayjs(day).format('YYYY-MM-DD') === day ? day : ''
}

/** The made-up prices of a day in a city, the same at every request. */
export function producePrices(date = stamp().slice(0, 10), city = villageCity): ProducePrice[] {
  const day = dayOf(date)
  if (!day || day < firstDay || day > stamp() || !provincesWithPrices.includes(city.slice(0, 2))) return []
  const dayBefore = dayjs(day).subtract(1, 'day').format('YYYY-MM-DD')
  return usualPrices.map(([name, picture, price]) => {
    const today = priceOn(day, city, name, price)
    const before = priceOn(dayBefore, city, name, price)
    return {
      productsName: name,
      productsPicture: `/produce/${picture}.svg`,
      productsPrice: today.toFixed(2),
      productsPictureContrast: day === firstDay ? '--' : String(Number(((today / before - 1) * 100).toFixed(1))),
      releaseDate: day,
    }
  })
}
