import dayjs from 'dayjs'
import type { ProducePrice } from '../../src/domain/producePrice'
import { steady } from './places'

/** What a jin costs in an ordinary week. */
const usual: [string, string, number][] = [
  ['小麦', 'wheat', 1.22], ['玉米', 'corn', 1.08], ['水稻', 'rice', 1.45], ['大豆', 'soybean', 2.55], ['大蒜', 'garlic', 3.6],
  ['洋葱', 'onion', 0.85], ['辣椒', 'chilli', 2.9], ['番茄', 'tomato', 2.2], ['黄瓜', 'cucumber', 1.9], ['白菜', 'cabbage', 0.62],
  ['土豆', 'potato', 1.15], ['苹果', 'apple', 3.2], ['桃', 'peach', 3], ['葡萄', 'grape', 5.5], ['草莓', 'strawberry', 11.8],
  ['西瓜', 'watermelon', 1.35], ['鸡蛋', 'egg', 4.25], ['猪肉', 'pork', 12.6],
]

function priceOn(day: dayjs.Dayjs, name: string, price: number) {
  const wave = Math.sin(day.diff('2024-01-01', 'day') / 9 + 6 * steady(name))
  return Number((price * (1 + 0.08 * wave + 0.03 * steady(name, day.format('YYYY-MM-DD')))).toFixed(2))
}

/** The prices of one day: they stay the same however often they are asked. */
export function producePrices(date?: string): ProducePrice[] {
  const day = dayjs(date).startOf('day')
  return usual.map(([name, picture, price], index) => {
    const today = priceOn(day, name, price)
    const before = priceOn(day.subtract(1, 'day'), name, price)
    return {
      id: `185${day.format('YYYYMMDD')}${String(index + 1).padStart(8, '0')}`,
      productsName: name,
      productsPicture: `/produce/${picture}.svg`,
      productsPrice: today.toFixed(2),
      productsPictureContrast: String(Number(((today / before - 1) * 100).toFixed(1))),
      releaseDate: day.format('YYYY-MM-DD'),
    }
  })
}
