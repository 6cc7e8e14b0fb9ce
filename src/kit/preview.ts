import { loadOver } from './over'

export interface Preview {
  pictures: string[]
  start: number
  /** what a long press on a picture offers */
  menu: Record<string, (picture: string) => void>
}

/** Shows pictures over the whole screen, one at a time. */
export function previewImage(pictures: string[], start = 0, menu: Preview['menu'] = {}) {
  if (pictures.length) void loadOver(() => import('./picturePreview.vue'), { pictures, start, menu } satisfies Preview)
}
