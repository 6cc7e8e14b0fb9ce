import { fileAt } from '@/device/files'
import { pickFiles, saveToAlbum, videoInfo } from '@/device/media'
import { showToast } from '@/kit'

/*
 * Functions that pick and save media, with default options. They throw if the user cancels. Templates can use them as `$mediaAPI`; at present
 * only `asyncChooseVideo` is used.
 */

type Source = 'album' | 'camera'
/** Options can be `null` or missing. */
type Options<T> = { [K in keyof T]?: T[K] | null }

const cancelled = () => new Error('cancel')

/** Records a video, or picks one if `sourceType` contains the album. */
export async function asyncChooseVideo(options: Options<{ sourceType: Source[]; compressed: boolean; maxDuration: number }> = {}) {
  const maxDuration = options.maxDuration ?? 30
  const [file] = await pickFiles({ kind: 'video', camera: !(options.sourceType ?? ['camera']).includes('album') })
  if (!file) throw cancelled()
  const info = await videoInfo(file.tempFilePath).catch(() => undefined)
  if (!info) {
    showToast('视频打不开，请换一个')
    throw cancelled()
  }
  // The camera of a browser doesn't stop at the maximum
  if (info.duration > maxDuration + 1) {
    showToast(`视频不能超过${maxDuration}秒`)
    throw cancelled()
  }
  return { ...file, ...info }
}

/** Picks pictures from the album by default. */
export async function asyncChooseMedia(options: Options<{ count: number; mediaType: ('image' | 'video')[]; sourceType: Source[]; maxDuration: number }> = {}) {
  const kind = (options.mediaType ?? ['image']).includes('image') ? 'image' : 'video'
  const tempFiles = await pickFiles({ kind, count: options.count ?? 9, camera: !(options.sourceType ?? ['album']).includes('album') })
  if (!tempFiles.length) throw cancelled()
  return { type: kind, tempFiles }
}

async function save({ filePath }: Options<{ filePath: string }> = {}) {
  saveToAlbum(filePath ?? '', fileAt(filePath ?? '').name)
}
export const asyncSaveVideoToPhotosAlbum = save
export const asyncSaveImageToPhotosAlbum = save

export const asyncGetVideoInfo = ({ src }: Options<{ src: string }> = {}) => videoInfo(src ?? '')

/** Browsers can't compress videos, so this returns the original. */
export async function asyncCompressVideo({ src }: Options<{ src: string; quality: number; bitrate: number; fps: number; resolution: number }> = {}) {
  return { tempFilePath: src ?? '', size: fileAt(src ?? '').size }
}
