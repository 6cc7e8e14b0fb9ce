import { computed, ref } from 'vue'
import { usePage } from '@/kit'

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
    stop = page.every(50, () => {
      if (length.value < characters.value.length) length.value++
      else stop()
      onTyped()
    })
  }

  return { write, written: computed(() => characters.value.slice(0, length.value).join('')) }
}
