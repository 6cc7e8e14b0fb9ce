import { showToast } from '@/kit'
import { record } from './phone'
import { isSimulated } from './platform'

/* Simple calls to the phone's system. */

/** On a computer, the simulated phone shows toasts that say what a phone would do. */
export const saysInstead = isSimulated && !/android|iphone|ipad/i.test(navigator.userAgent)

function openOnPhone(address: string, instead: string) {
  if (saysInstead) showToast(`模拟手机：${instead}`)
  else location.href = address
}

export function makePhoneCall(phone: string) {
  record('call', phone)
  openOnPhone(`tel:${phone}`, `拨打 ${phone}`)
}

export function openMap(latitude: number, longitude: number, address: string) {
  record('openmap', latitude, longitude, address)
  const name = encodeURIComponent(address)
  const point = `${latitude},${longitude}`
  // Without coordinates the map searches for the address
  const [apple, others] = latitude && longitude ? [`ll=${point}&q=${name}`, `${point}?q=${point}(${name})`] : [`q=${name}`, `0,0?q=${name}`]
  openOnPhone(/iphone|ipad/i.test(navigator.userAgent) ? `maps://?${apple}` : `geo:${others}`, `打开地图，前往${address}`)
}

/** Returns whether the text was copied. */
export async function copy(text: string): Promise<boolean> {
  record('copy', text)
  if (await navigator.clipboard?.writeText(text).then(() => true, () => false)) return true
  // Without HTTPS, and inside some other apps, browsers can only copy selected text
  const field = document.createElement('textarea')
  field.value = text
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}

export function vibrate(milliseconds = 15) {
  record('vibrate', milliseconds)
  navigator.vibrate?.(milliseconds)
}

/** Opens another app by its address. Whether it is installed can't be known. */
export function openApp(address: string) {
  record('openapp', address)
  location.href = address
}

/** Opens a web page in the phone's browser. */
export function openBrowser(address: string) {
  record('openapp', address)
  window.open(address, '_blank', 'noopener')
}

/** Opens the phone's settings for this app, where the user can allow what they have refused. */
export function openAppSettings() {
  record('openapp', 'app-settings:')
  // Only phone apps know this address: in a browser, iPhones show an error instead
  if (saysInstead || globalThis.shell) openOnPhone('app-settings:', '打开“青垄禾”的应用设置')
}
