import { ref } from 'vue'
import { outsideTheApp, showLoading, showModal } from '@/kit'
import { keepFile } from './files'
import { smallPicture } from './jpeg'
import { record } from './phone'
import { isSafari } from './platform'

export interface PickedFile {
  /** blob address, see `keepFile` */
  tempFilePath: string
  size: number
  fileType: 'image' | 'video'
}

interface Wish {
  kind: 'image' | 'video'
  count?: number
  camera?: boolean
  /** Uploads the pictures as they are, instead of small copies. */
  size?: 'original'
}

/** Keeps small copies of the pictures, and tells the user about those that the phone can't show. */
async function keepPictures(files: File[], size: Wish['size']) {
  const kept: PickedFile[] = []
  const checked = ref(0)
  const done = showLoading('处理中', () => checked.value / files.length)
  // No form may be sent without the pictures that the user has just picked, so nothing can be tapped meanwhile
  document.body.style.pointerEvents = 'none'
  try {
    // One after another, because a large photo takes 200 MB of memory
    for (const file of files) {
      const small = await smallPicture(file)
      if (small) kept.push({ tempFilePath: keepFile(small, size && (async () => file)), size: small.size, fileType: 'image' })
      checked.value++
    }
  } finally {
    document.body.style.pointerEvents = ''
    done()
  }
  const lost = files.length - kept.length
  if (lost) await showModal({ message: `${lost}张图片打不开，请重新选择`, confirmText: '知道了', cancelText: '' })
  return kept
}

/** Lets the user take or choose pictures or a video. Returns an empty list if they cancel. */
export async function pickFiles({ kind, count = 1, camera = false, size }: Wish): Promise<PickedFile[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = `${kind}/*`
  // With `multiple`, some browsers open the album instead of the camera
  input.multiple = count > 1 && !camera
  if (camera) input.setAttribute('capture', 'environment')
  // Nothing else holds the input until the photo comes
  input.hidden = true
  document.body.append(input)

  const files = await outsideTheApp(() => new Promise<File[]>(resolve => {
    input.addEventListener('change', () => resolve([...(input.files ?? [])]))
    input.addEventListener('cancel', () => resolve([]))
    // Browsers before 2023 don't report that the user has cancelled, but then the next tap is one in the app. An earlier one is the second tap
    // of a double tap, which a slow phone takes before it shows the pictures. iPhones report it, and go on preparing the photo after they have
    // closed the album, when a tap must not cancel it
    const reportsCancel = isSafari() && 'userActivation' in navigator
    if (!reportsCancel) setTimeout(() => addEventListener('click', () => resolve([]), { capture: true, once: true }), 700)
    input.click()
  }))
  input.remove()
  const picked = files.slice(0, count)
  if (kind === 'image' && picked.length) return keepPictures(picked, size)
  return picked.map(file => ({ tempFilePath: keepFile(file), size: file.size, fileType: kind }))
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
