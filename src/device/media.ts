import { outsideTheApp } from '@/kit'
import { keepFile } from './files'
import { record } from './phone'

export interface PickedFile {
  /** shows and uploads like every file of the phone */
  tempFilePath: string
  size: number
  fileType: 'image' | 'video'
}

/** Lets the person take or choose pictures or a video; an empty list if they turn away. */
export async function pickFiles({ kind, count = 1, camera = false }: { kind: 'image' | 'video'; count?: number; camera?: boolean }): Promise<PickedFile[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = `${kind}/*`
  // A camera takes one at a time; asked for several, some browsers open the album instead
  input.multiple = count > 1 && !camera
  if (camera) input.setAttribute('capture', 'environment')

  const files = await outsideTheApp(() => new Promise<File[]>(resolve => {
    input.addEventListener('change', () => resolve([...(input.files ?? [])]))
    input.addEventListener('cancel', () => resolve([]))
    input.click()
  }))
  return files.slice(0, count).map(file => ({ tempFilePath: keepFile(file), size: file.size, fileType: kind }))
}

/** Puts a file where the person finds it again: into the album, or a browser's downloads. */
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
