import type { ReceivingAddress } from './address'

/** Names by their codes; a city's code ends in "00" and begins like those of its districts. */
export interface Areas {
  city_list: Record<string, string>
  county_list: Record<string, string>
}

/** Without what stands between the parts of an address. */
const bare = (part: string) => part.replace(/^[\s，,、；;。]+/, '').trimEnd()

function readPlace(address: string, { city_list, county_list }: Areas): Partial<ReceivingAddress> {
  const districts = Object.entries(county_list)
  const [, province = '', afterProvince = address] = /^(.+?(?:省|自治区))(.*)/s.exec(address) ?? []
  const inProvince = bare(afterProvince)
  const [, city = '', afterCity = inProvince] = /^(.+?(?:市|自治州|地区|盟))(.*)/s.exec(inProvince) ?? []
  const inCity = bare(afterCity)
  const split = (town: string, district: string, rest: string) =>
    ({ area: [province, town, district].join('-'), detailedAddress: bare(rest.slice(district.length)) })

  if (province) {
    // People leave out the city above their county; of all names below a city, only urban districts share theirs
    const [code, county] = districts.find(([, name]) => !name.endsWith('区') && inProvince.startsWith(name)) ?? []
    if (code && county) return split(city_list[`${code.slice(0, 4)}00`] ?? '', county, inProvince)
  }
  const known = districts.find(([, name]) => inCity.startsWith(name))?.[1]
  const district = known ?? /^.+?[区县市旗]/.exec(inCity)?.[0]
  if (province && city && district) return split(city, district, inCity)

  // Without a province or a city it stays one run of text, and what follows is left to the person
  const area = known ? city + known : /^.*?区/.exec(inProvince)?.[0]
  return area ? { area: province + area } : {}
}

/** What a text copied from a chat, such as "张三 13800000001 山东省菏泽市牡丹区…", says of a receiver; nothing without a phone number. */
export function readPastedAddress(text: string, areas: Areas): Partial<ReceivingAddress> {
  const line = text.trim().replace(/\s+/g, run => (run.includes('\n') ? ' ' : run))
  const phone = /1\d{10}/.exec(line)
  if (!phone) return {}
  const clean = (part: string) => part.replaceAll('/', '').replace(/姓名：|手机号：|收货地址：|地址：/g, '')
  const cargoReceiver = clean(/^\D*/.exec(line)![0])
  const address = phone.index ? bare(clean(line.slice(phone.index + 11))) : ''
  return { contactInformation: phone[0], ...cargoReceiver && { cargoReceiver }, ...readPlace(address, areas) }
}
