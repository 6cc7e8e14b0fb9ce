import { pickFiles } from '@/device/media'
import { passProcessTheFile } from '@/config/api'
import type { FileKey } from '@/domain/fileKey'
import { untilOnTop, isLive, showActionSheet, showLoading, showModal, showToast, topPage } from '@/kit'
import { Failed, LoginRequired } from '@/kit/outcome'
import { askToUse } from './permission'
import { sentShares, uploadRequest } from './request'
import { storedUrls } from './stored'

/** Lets the user pick or take files. Returns an empty list if the user doesn't allow the app to use the album or camera. */
export async function pickFrom(source: 'album' | 'camera', kind: 'image' | 'video', count = 1, size?: 'original'): Promise<string[]> {
  if (!await askToUse(source)) return []
  const files = await pickFiles({ kind, count, camera: source === 'camera', size })
  return files.map(file => file.tempFilePath)
}

/** Lets the user pick pictures from the album, optionally with the camera besides it, or only take them. */
export async function pickPictures(count: number, camera: boolean | 'only', size?: 'original'): Promise<string[]> {
  const source = camera === 'only' ? 0 : camera ? await showActionSheet(['拍照', '从相册选择']) : 1
  return source < 0 ? [] : pickFrom(source ? 'album' : 'camera', 'image', count, size)
}

/** How files are uploaded: with a key for their kind, or by a function that returns the stored path, or an empty text if it fails. */
export type Upload = FileKey | ((filePath: string) => Promise<string>)

/** Shows how much of the files has been sent, until the returned function is called. */
export const showUploading = (files: string[], text = '上传中') =>
  showLoading(text, () => files.reduce((sum, file) => sum + (sentShares.get(file) ?? 0), 0) / files.length)

/** Uploads files in parallel and shows the progress. After network errors it asks the user whether to try again, because a photo can't always be taken again. */
export async function sendFiles(files: string[], upload: Upload): Promise<PromiseSettledResult<string>[]> {
  const page = topPage.value
  const done = showUploading(files)
  const outcomes = await Promise.allSettled(files.map(typeof upload === 'string' ? file => uploadRequest(file, upload) : upload))
  done()
  // Refused uploads would be refused again, unless only the login was missing
  const isMissed = (one: PromiseSettledResult<string>) =>
    (one.status === 'fulfilled' ? !one.value : one.reason instanceof Failed || one.reason instanceof LoginRequired)
  const missed = files.filter((_, index) => isMissed(outcomes[index]!))
  if (!missed.length || (page && !await untilOnTop(page))) return outcomes
  const title = outcomes.some(one => one.status === 'rejected' && one.reason instanceof Failed) ? '暂无网络连接' : '上传失败'
  if (!await showModal({ title, message: '照片或视频还没有传上去，要再传一次吗？' })) return outcomes
  const later = await sendFiles(missed, upload)
  return outcomes.map(one => (isMissed(one) ? later.shift()! : one))
}

/** Uploads pictures and returns the full addresses of those that have arrived. */
export async function uploadPictures(files: string[], upload: Upload): Promise<string[]> {
  if (!files.length) return []
  const page = topPage.value
  const outcomes = await sendFiles(files, upload)
  const paths = outcomes.flatMap(one => (one.status === 'fulfilled' && one.value) || [])
  const errors = outcomes.flatMap(one => (one.status === 'rejected' ? [one.reason] : []))
  // If the page has closed or another user has logged in, nobody needs the files
  const isWanted = !page || isLive(page)
  if (paths.length === files.length) showToast('上传成功', { icon: 'success', duration: 1000 })
  else if (isWanted && errors.some(error => error instanceof Failed)) showToast('暂无网络连接')
  else if (isWanted && !errors.length) showToast('上传失败')
  return storedUrls(paths.join())
}

/** Uploads one picture and returns its full address, or undefined if the upload fails. */
export async function uploadPicture(filePath: string, key: FileKey): Promise<string | undefined> {
  const [address] = await uploadPictures([filePath], key)
  return address
}

/** Uploads files and returns the stored paths of those that have arrived. */
export async function uploadTogether(files: string[], key: FileKey): Promise<string[]> {
  const addresses = await uploadPictures(files, key)
  return addresses.map(one => passProcessTheFile([one]))
}
