import { ref } from 'vue'
import { onShow, storage } from '@/kit'

/** The user id of whoever looks at the page, or an empty text: somebody may sign in on the way. */
export function useViewer() {
  const viewer = ref<string>(storage.get('userid'))
  onShow(() => void (viewer.value = storage.get('userid')))
  return viewer
}
