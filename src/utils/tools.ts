import { config } from '@/config'
import { photograph } from '@/device/jpeg'
import { saveToAlbum } from '@/device/media'
import { requestPermission } from '@/device/permission'
import { copy, makePhoneCall, openMap } from '@/device/system'
import { chinaTime } from '@/domain/time'
import { showToast } from '@/kit'

export { destroyVoice, listenToUser, playVoice, unlockVoice } from './voice'

/** Formats a time with a pattern such as "yyyy-MM-dd HH:mm". Only the first group of each letter is replaced. */
export function formatDateTime(date: number | string | Date, pattern: string): string {
  const time = chinaTime(date)
  const morning = time.hour() < 12
  const numbers: [RegExp, number][] = [
    [/M+/, time.month() + 1],
    [/d+/, time.date()],
    [/h+/, time.hour() % 12 || 12],
    [/H+/, time.hour()],
    [/m+/, time.minute()],
    [/s+/, time.second()],
    [/q+/, Math.floor(time.month() / 3) + 1],
  ]
  let text = pattern.replace(/y+/, run => String(time.year()).slice(-run.length))
  for (const [letters, value] of numbers) {
    text = text.replace(letters, run => (run.length === 1 ? String(value) : String(value).padStart(2, '0')))
  }
  return text.replace('S', String(time.millisecond())).replace('a', morning ? '上午' : '下午').replace('A', morning ? 'AM' : 'PM')
}

/** Turns files or full addresses into stored paths, joined by ",". Addresses of other servers stay as they are. */
export const changeImageValue = (files?: ({ url: string } | string)[]): string =>
  (files ?? []).map(file => (typeof file === 'string' ? file : file.url).replace(config.baseURL1, '')).join(',')

export async function copyText(text: string) {
  if (await copy(text)) showToast('复制成功', { duration: 3000 })
}

export async function saveBaseImgFile(url: string) {
  const response = await fetch(url).catch(() => undefined)
  if (response?.status !== 200) return
  try {
    const file = await response.blob()
    const name = decodeURIComponent(url).split('/').at(-1)!
    if (file.type === 'image/svg+xml') saveToAlbum(URL.createObjectURL(await photograph(file)), name.replace(/\.\w+$/, '.jpg'))
    else saveToAlbum(URL.createObjectURL(file), name)
    showToast('保存成功')
  } catch {
    showToast('保存失败，请稍后重试')
  }
}

/** Dials a number after asking for the permission. */
export async function callPhone(phone: string) {
  if (await requestPermission('call') === 'granted') makePhoneCall(phone)
  else showToast('请开启拨号权限', { icon: 'error' })
}

export function goToPoint(latitude: number | string, longitude: number | string, address = '目的地') {
  openMap(Number(latitude), Number(longitude), address)
}
