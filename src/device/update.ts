import { config } from '@/config'
import type { Release } from '@/domain/release'
import { showToast } from '@/kit'
import { Failed } from '@/kit/outcome'
import { fetchJson } from '@/utils/request'
import { fileAt, keepFile } from './files'
import { record } from './phone'
import { saysInstead } from './system'

/** The latest published version of the app. */
export async function newestRelease(): Promise<Release> {
  const release = await fetchJson<Release>(config.releaseURL + config.releaseAppId)
  if (!release.code) throw new Failed('Not a release')
  return release as Release
}

export const isNewer = ({ code }: Pick<Release, 'code'>) => code > config.version.code

/** Downloads an installation file and reports the progress in percent. Returns its path on the phone. */
export async function downloadPackage(address: string, progress: (percentage: number) => void): Promise<string> {
  try {
    const response = await fetch(address)
    if (response.status !== 200 || !response.body) throw new Error(`Status ${response.status}`)
    const size = Number(response.headers.get('content-length'))
    const parts: Uint8Array<ArrayBuffer>[] = []
    let received = 0
    const reader = response.body.getReader()
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      parts.push(part.value)
      received += part.value.length
      if (size) progress(Math.min(100, Math.round(100 * received / size)))
    }
    progress(100)
    return keepFile(new File(parts, new URL(response.url).pathname.split('/').at(-1)!))
  } catch (error) {
    throw new Failed(`${address}: ${error}`)
  }
}

/** Opens the phone's dialog to install a downloaded file. */
export function installPackage(path: string) {
  record('install', path)
  if (saysInstead) {
    showToast('模拟手机：安装新版本')
    return
  }
  const link = document.createElement('a')
  link.href = path
  link.download = fileAt(path).name
  link.click()
}
