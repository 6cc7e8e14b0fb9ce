import { ref } from 'vue'
import { useAction } from '@/kit'

/** Stands for an item without a picture, on posters and on the cards that people send; a stored path. */
export const commonPicture = '/opt%2FupFiles%2F%E9%BB%98%E8%AE%A4%E5%9B%BE.png'

/** What `posterLayer` shows: it opens at once, while the server still draws the poster. */
export function usePoster(draw: () => Promise<string>) {
  const path = ref('')
  const show = ref(false)
  const create = useAction(async () => {
    path.value = ''
    show.value = true
    try {
      path.value = await draw()
    } finally {
      // Who has closed the poster in the meantime does not see it again
      if (!path.value) show.value = false
    }
  }, 'none')
  return { path, show, create }
}
