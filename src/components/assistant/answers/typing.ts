import { computed, ref } from 'vue'
import { usePage } from '@/kit'

/** Lets a text appear as if somebody wrote it, character by character. */
export function useTyping(written: () => void = () => {}) {
  const page = usePage()
  const whole = ref<string[]>([])
  const length = ref(0)
  let stop = () => {}

  function write(text: string) {
    stop()
    // A picture sign is one character, however it is stored
    whole.value = [...text]
    length.value = 0
    stop = page.every(50, () => {
      if (length.value < whole.value.length) length.value++
      else stop()
      written()
    })
  }

  return { write, written: computed(() => whole.value.slice(0, length.value).join('')) }
}
