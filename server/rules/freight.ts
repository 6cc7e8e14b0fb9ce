import { addUp, multiply } from '../../src/domain/money'
import { refuse } from '../core/on'
import type { Database } from '../core/database'
import { allCities, provinceOf } from '../seed/areas'

/** The province of an address, also if a pasted address begins with the city. */
function provinceIn(area: string) {
  const city = allCities.find(one => area.includes(one.name))
  return city ? provinceOf(city).name : area
}

/** Postage in yuan, or undefined if the shop doesn't deliver to the area. Without an area it is that of the standard rate. */
export function postage(db: Database, { templateId, pieces, area }: { templateId: string; pieces: number; area: string }): number | undefined {
  const { rates } = db.freightTemplates.find(one => one.id === templateId) ?? refuse('没有找到运费模板')
  const province = provinceIn(area)
  const rate = area ? rates.find(({ to }) => to.some(name => province.startsWith(name))) : rates[0]
  return rate && addUp(rate.fee, multiply(rate.more, Math.max(0, pieces - rate.pieces)))
}
