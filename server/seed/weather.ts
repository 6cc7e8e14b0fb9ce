import dayjs from 'dayjs'
import type { Area } from './areas'
import { stableRandom } from './places'

const pick = <T>(list: T[], chance: number) => list[Math.floor(chance * list.length)]!

/** The made-up weather of a day. It depends on season and latitude, and is the same at every request. */
export function weatherOf(area: Area, ahead = 0) {
  const day = dayjs().add(ahead, 'day')
  const date = day.format('YYYY-MM-DD')
  const chance = (what: string) => stableRandom(area.adcode.slice(0, 4), date, what)
  const north = Math.max(0, area.centre[1] - 20)
  // The warmest days are those around the 20th of July
  const season = Math.cos((2 * Math.PI * day.diff(`${day.year()}-07-20`, 'day')) / 365)
  const middle = 25 - 0.72 * north + (5 + 0.55 * north) * season + 6 * chance('warmth') - 3
  const sky = middle < 0 ? ['晴', '晴', '多云', '多云', '阴', '小雪'] : ['晴', '晴', '多云', '多云', '阴', '小雨', season > 0 ? '阵雨' : '阴']
  return {
    date,
    /** 1 Monday to 7 Sunday */
    week: day.day() || 7,
    byDay: pick(sky, chance('day')),
    byNight: pick(sky, chance('night')),
    high: Math.round(middle + 5),
    low: Math.round(middle - 5),
    wind: pick(['东', '南', '西', '北', '东南', '东北', '西南', '西北'], chance('wind')),
    force: pick(['1-3', '1-3', '3-4', '4-5'], chance('force')),
    humidity: Math.round(35 + 50 * chance('humidity')),
  }
}
