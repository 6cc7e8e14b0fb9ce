import { loadOverlay } from './overlay'

export interface Preview {
  pictures: string[]
  start: number
  /** options that a long press on a picture offers */
  menu: Record<string, (picture: string) => void>
}

/** Shows pictures in full screen. */
export function previewImage(pictures: string[], start = 0, menu: Preview['menu'] = {}) {
  if (pictures.length) void loadOverlay(() => import('./picturePreview.vue'), { pictures, start, menu } satisfies Preview)
}
