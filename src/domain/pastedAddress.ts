import type { ReceivingAddress } from './address'

/** Names by code. A city's code has the first four digits of its districts, followed by "00". */
export interface Areas {
  city_list: Record<string, string>
  county_list: Record<string, string>
}

/** Removes separators around a part of an address. */
const trimSeparators = (part: string) => part.replace(/^[\s，,、；;。]+/, '').trimEnd()

function readPlace(address: string, { city_list, county_list }: Areas): Partial<ReceivingAddress> {
  const districts = Object.entries(county_list)
  const [, province = '', afterProvince = address] = /^(.+?(?:省|自治区))(.*)/s.exec(address) ?? []
  const inProvince = trimSeparators(afterProvince)
  const [, city = '', afterCity = inProvince] = /^(.+?(?:市|自治州|地区|盟))(.*)/s.exec(inProvince) ?? []
  const inCity = trimSeparators(afterCity)
  const split = (town: string, district: string, rest: string) =>
    ({ area: [province, town, district].join('-'), detailedAddress: trimSeparators(rest.slice(district.length)) })

  if (province) {
    // Users often leave out the city before a county. Only names of urban districts ("区") exist in several cities.
    const [code, county] = districts.find(([, name]) => !name.endsWith('区') && inProvince.startsWith(name)) ?? []
    if (code && county) return split(city_list[`${code.slice(0, 4)}00`] ?? '', county, inProvince)
  }
  const known = districts.find(([, name]) => inCity.startsWith(name))?.[1]
  const district = known ?? /^.+?[区县市旗]/.exec(inCity)?.[0]
  if (province && city && district) return split(city, district, inCity)

  // Without a province or a city the area is kept as it is, and the user has to fill in the rest
  const area = known ? city + known : /^.*?区/.exec(inProvince)?.[0]
  return area ? { area: province + area } : {}
}

/** Reads a receiver from pasted text such as "张三 13800000001 山东省菏泽市牡丹区…". Finds nothing without a phone number. */
export function readPastedAddress(text: string, areas: Areas): Partial<ReceivingAddress> {
  const line = text.trim().replace(/\s+/g, run => (run.includes('\n') ? ' ' : run))
  const phone = /1\d{10}/.exec(line)
  if (!phone) return {}
  const clean = (part: string) => part.replaceAll('/', '').replace(/姓名：|手机号：|收货地址：|地址：/g, '')
  const cargoReceiver = clean(/^\D*/.exec(line)![0])
  const address = phone.index ? trimSeparators(clean(line.slice(phone.index + 11))) : ''
  return { contactInformation: phone[0], ...cargoReceiver && { cargoReceiver }, ...readPlace(address, areas) }
}
