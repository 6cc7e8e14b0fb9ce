import type { ReceivingAddress } from './address'

/** Names by code. A city's code has the first four digits of its districts, followed by "00". */
export interface Areas {
  city_list: Record<string, string>
  county_list: Record<string, string>
}

/** Removes separators around a part of an address. */
const trimSeparators = (part: string) => part.replace(/^[\s，,、；;。-]+/, '').trimEnd()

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

const whose = '(?:收货|收件|送货|联系)人?'
/** Labels in copied addresses. The parts are read in this order; a postcode isn't needed. */
const labels = [
  `${whose}|(?:${whose})?(?:姓名|名字|信息)`,
  `(?:${whose}|备用)?(?:手机|电话)(?:号码?)?|联系方式`,
  `(?:所在)?(?:地区|区域|省市区?)|(?:${whose})?地址`,
  '详细地址|街道(?:地址)?',
  '邮政编码|邮编',
].map(words => new RegExp(`^(?:${words})$`))
const anyLabel = labels.map(one => one.source.slice(1, -1)).join('|')
/** A label ends with a colon or a bracket. In a line of its own or before a tab it has neither. */
const labelled = new RegExp(`[【[]?(${anyLabel})\\s*[:：】\\]]+\\s*`)
const bareLabel = new RegExp(`(^|\\s)(${anyLabel})(?=\\s)`, 'g')

/** Removes the labels and puts the parts into the order name, phone number, address. */
function sortLabelled(line: string): string {
  const [start, ...found] = line.replace(bareLabel, '$1$2：').split(labelled)
  const [name, phone, area, details] = labels.map(label => found.filter((_, index) => index % 2 && label.test(found[index - 1]!)).join(''))
  // Some shops repeat the area in the details
  return [start, name, phone, details!.startsWith(area!.trim()) ? '' : area, details].join('')
}

/** Reads a receiver from pasted text such as "张三 13800000001 山东省菏泽市牡丹区…". Finds nothing without a phone number. */
export function readPastedAddress(text: string, areas: Areas): Partial<ReceivingAddress> {
  const plain = text.trim().replace(/\s+/g, run => (run.includes('\n') ? ' ' : run)).replaceAll('/', '')
    .replace(/\+86[\s-]*/g, '').replace(/(1\d{2})[\s-](\d{4})[\s-](\d{4})/g, '$1$2$3')
  const line = sortLabelled(plain)
  const phone = /1\d{10}/.exec(line)
  if (!phone) return {}
  const contactInformation = phone[0]
  if (plain.startsWith(contactInformation)) return { contactInformation }

  // Drops the extension of the number, or a second number
  const address = line.slice(phone.index + 11).replace(/^(?:转\d+)?[^\u4e00-\u9fff]+/, '')
  const words = line.slice(0, phone.index).split(/[\s，,]+/).filter(Boolean)
  if (!address && words.length > 1 && /省|自治区/.test(words[0]!)) {
    return { contactInformation, cargoReceiver: words.pop(), ...readPlace(words.join(' '), areas) }
  }
  const cargoReceiver = /^\D*/.exec(line)![0]
  return { contactInformation, ...cargoReceiver && { cargoReceiver }, ...readPlace(address, areas) }
}
