import { computed, ref } from 'vue'
import { usePage } from '@/kit'

/** ms between two characters */
const pace = 50
export const typingTime = (text: string) => text.length * pace

/** Shows a text character by character. */
export function useTyping(onTyped: () => void = () => {}) {
  const page = usePage()
  const characters = ref<string[]>([])
  const length = ref(0)
  let stop = () => {}

  function write(text: string) {
    stop()
    // Spreading keeps an emoji in one piece
    characters.value = [...text]
    length.value = 0
    stop = page.every(pace, () => {
      if (length.value < characters.value.length) length.value++
      else stop()
      onTyped()
    })
  }

  return { write, written: computed(() => characters.value.slice(0, length.value).join('')) }
}
