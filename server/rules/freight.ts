import { refuse } from '../core/on'
import type { Village } from '../core/village'
import { allCities, provinceOf } from '../seed/areas'

/** The province in an address, which may have been pasted without it. */
function provinceIn(area: string) {
  const city = allCities.find(one => area.includes(one.name))
  return city ? provinceOf(city).name : area
}

/** What so many pieces cost by a template, in yuan; nothing where it does not serve the area. Without an area it is the ordinary fee. */
export function postage(db: Village, { templateId, pieces, area }: { templateId: string; pieces: number; area: string }): number | undefined {
  const { rates } = db.freightTemplates.find(one => one.id === templateId) ?? refuse('没有找到运费模板')
  const province = provinceIn(area)
  const rate = area ? rates.find(({ to }) => to.some(name => province.startsWith(name))) : rates[0]
  return rate && rate.fee + rate.more * Math.max(0, pieces - rate.pieces)
}
