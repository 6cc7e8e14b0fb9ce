import { windowSize } from '@/device/screen'
import { maskPhone } from '@/domain/phoneNumber'
import { globalData } from '@/store/globalData'

/** Returns the distance from the user's position, such as "1.2公里", or false if it is unknown. */
export function getDistance(longitude: number | string, latitude: number | string): string | false {
  const here = globalData.location
  if (!here.longitude || !here.latitude) return false
  const radians = (degrees: number) => (degrees * Math.PI) / 180
  const north = radians(here.latitude - Number(latitude))
  const east = radians(here.longitude - Number(longitude))
  const a = Math.sin(north / 2) ** 2
    + Math.cos(radians(Number(latitude))) * Math.cos(radians(here.latitude)) * Math.sin(east / 2) ** 2
  const metres = 6371000 * 2 * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a))
  return metres > 1000 ? `${(metres / 1000).toFixed(1)}公里` : `${Math.trunc(metres)}米`
}

const entities: [RegExp, string][] = [
  [/&amp;/g, '&'], [/&lt;/g, '<'], [/&gt;/g, '>'], [/&quot;/g, '"'], [/&cent;/g, '¢'], [/&pound;/g, '£'], [/&yen;/g, '￥'],
]

export function decodeHtmlEntities(text: string): string {
  const withSigns = text.replace(/&#(\d+);/g, (entity, code) => (code <= 0x10ffff ? String.fromCodePoint(Number(code)) : entity))
  return entities.reduce((decoded, [entity, sign]) => decoded.replace(entity, sign), withSigns)
}

/** Returns an HTML text without tags and spaces, for summaries. */
export function getSimpleText(html: string): string {
  return decodeHtmlEntities((html ?? '').replace(/<[^<>]*>/g, '').replace(/\s/g, '').replace(/&(nbsp|ldquo|rdquo|mdash);/g, ''))
}

/** Returns the addresses of the pictures in an HTML text. */
export const fn = (html: string): string[] =>
  ((html ?? '').match(/<img\b[^<>]*>/gi) ?? []).flatMap(tag => /\ssrc\s*=\s*(["'])(.*?)\1/i.exec(tag)?.[2] ?? [])

/** Hides the middle of a phone number, with or without an area code. */
export const maskPhoneNumber = (phone: string) => (phone.length === 11 ? maskPhone(phone) : `${phone.slice(0, 5)}****${phone.slice(9)}`)

/** Height of the status bar at the top. */
function statusBarHeight(): number {
  const probe = document.createElement('div')
  probe.style.cssText = 'position:fixed;height:env(safe-area-inset-top,0px)'
  document.body.append(probe)
  const height = probe.offsetHeight
  probe.remove()
  return height
}

/** Returns the size of the screen in layout units, of which its width has 750. */
export function systemInfo() {
  const { width, height } = windowSize()
  const scaleFactor = 750 / width
  return {
    scaleFactor,
    windowHeight: height * scaleFactor,
    windowWidth: width * scaleFactor,
    statusBarHeight: statusBarHeight() * scaleFactor,
  }
}
