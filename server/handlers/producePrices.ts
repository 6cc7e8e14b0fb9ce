import type { PriceProvince } from '../../src/domain/producePrice'
import { onPublic, paged } from '../core/on'
import { allCities, provinceOf } from '../seed/areas'
import { producePrices } from '../seed/producePrices'

onPublic('GET agricultural_products/agriculturalProducts/list', ({ data }) =>
  paged(producePrices(data.releaseDate || undefined, data.areaCity?.slice(0, 6)), data))

const longCode = (adcode: string) => adcode.padEnd(12, '0')
/** A municipality such as Beijing is province and city at once, so the city gets a code of its own. */
const cityCode = (adcode: string) => longCode(adcode.replace(/^(..)0000$/, '$101'))

onPublic('GET sys/areaCode/provincialMunicipalLevel', () => {
  const provinces = new Map<string, PriceProvince>()
  for (const city of allCities) {
    const { adcode, name } = provinceOf(city)
    const province = provinces.get(adcode) ?? { code: longCode(adcode), approvedName: name, areaCodeList: [] }
    province.areaCodeList.push({ code: cityCode(city.adcode), approvedName: city.name })
    provinces.set(adcode, province)
  }
  return [...provinces.values()].sort((a, b) => a.code.localeCompare(b.code))
})
