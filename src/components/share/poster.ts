import { ref } from 'vue'
import { useAction } from '@/kit'

/** Stored path of the picture on posters and shared cards of items that have none. */
export const commonPicture = '/opt%2FupFiles%2F%E9%BB%98%E8%AE%A4%E5%9B%BE.png'

/** State of `posterLayer`, which opens at once and shows the poster when the server has drawn it. */
export function usePoster(draw: () => Promise<string>) {
  const path = ref('')
  const show = ref(false)
  const load = useAction(async () => {
    path.value = ''
    try {
      path.value = await draw()
    } finally {
      if (!path.value) show.value = false
    }
  })
  function create() {
    show.value = true
    return load()
  }
  return { path, show, create }
}
