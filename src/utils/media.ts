import { fileAt } from '@/device/files'
import { pickFiles, saveToAlbum, videoInfo } from '@/device/media'
import { showToast } from '@/kit'

/*
 * The phone's media, with the defaults that the app's forms count on. A person who turns away makes the call fail.
 * All of them are within reach of every template as `$mediaAPI`, though only the first is called at present.
 */

type Source = 'album' | 'camera'
/** An option that is null counts as left out. */
type Options<T> = { [K in keyof T]?: T[K] | null }

const cancelled = () => new Error('cancel')

/** Takes a video with the camera, unless the album is asked for. */
export async function asyncChooseVideo(options: Options<{ sourceType: Source[]; compressed: boolean; maxDuration: number }> = {}) {
  const maxDuration = options.maxDuration ?? 30
  const [file] = await pickFiles({ kind: 'video', camera: !(options.sourceType ?? ['camera']).includes('album') })
  if (!file) throw cancelled()
  const info = await videoInfo(file.tempFilePath)
  // A browser's camera does not stop by itself
  if (info.duration > maxDuration + 1) {
    showToast(`视频不能超过${maxDuration}秒`)
    throw cancelled()
  }
  return { ...file, ...info }
}

/** Picks pictures from the album, unless something else is asked for. */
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

/** A browser has no means to make a video smaller: it is handed on as it is. */
export async function asyncCompressVideo({ src }: Options<{ src: string; quality: number; bitrate: number; fps: number; resolution: number }> = {}) {
  return { tempFilePath: src ?? '', size: fileAt(src ?? '').size }
}
