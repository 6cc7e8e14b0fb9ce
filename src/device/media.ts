import { outsideTheApp } from '@/kit'
import { keepFile } from './files'
import { record } from './phone'

export interface PickedFile {
  /** blob address, see `keepFile` */
  tempFilePath: string
  size: number
  fileType: 'image' | 'video'
}

/** Lets the user take or choose pictures or a video. Returns an empty list if they cancel. */
export async function pickFiles({ kind, count = 1, camera = false }: { kind: 'image' | 'video'; count?: number; camera?: boolean }): Promise<PickedFile[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = `${kind}/*`
  // With `multiple`, some browsers open the album instead of the camera
  input.multiple = count > 1 && !camera
  if (camera) input.setAttribute('capture', 'environment')

  const files = await outsideTheApp(() => new Promise<File[]>(resolve => {
    input.addEventListener('change', () => resolve([...(input.files ?? [])]))
    input.addEventListener('cancel', () => resolve([]))
    // Browsers before 2023 don't report that the user has cancelled, but then the next tap is one in the app
    addEventListener('pointerdown', () => resolve([]), { capture: true, once: true })
    input.click()
  }))
  return files.slice(0, count).map(file => ({ tempFilePath: keepFile(file), size: file.size, fileType: kind }))
}

/** Saves a file to the album, or to the browser's downloads. */
export function saveToAlbum(address: string, name: string) {
  record('save', address)
  const link = document.createElement('a')
  link.href = address
  link.download = name
  link.click()
}

export interface VideoInfo {
  width: number
  height: number
  /** seconds */
  duration: number
}

export const videoInfo = (address: string) => new Promise<VideoInfo>((resolve, reject) => {
  const video = document.createElement('video')
  video.preload = 'metadata'
  video.onloadedmetadata = () => resolve({ width: video.videoWidth, height: video.videoHeight, duration: video.duration })
  video.onerror = () => reject(new Error(`Not a video: ${address}`))
  video.src = address
})
