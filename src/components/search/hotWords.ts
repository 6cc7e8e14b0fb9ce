import { computed, onMounted, ref } from 'vue'
import { usePage } from '@/kit'

/** What everybody looks for: one word after the other stands in an empty search field, from the place `first` on. */
export function useHotWords(words: () => string[], first = 0) {
  const page = usePage()
  const index = ref(first)
  let stop = () => {}
  onMounted(() => {
    stop = page.every(3000, () => (index.value = index.value + 1 < words().length ? index.value + 1 : 0))
  })
  return { index, hotWord: computed(() => words()[index.value] ?? ''), stop: () => stop() }
}
