import { computed, onMounted, ref } from 'vue'
import { usePage } from '@/kit'

/** Popular search words, shown in an empty search field one after the other. `first` is the index of the first one. */
export function useHotWords(words: () => string[], first = 0) {
  const page = usePage()
  const index = ref(first)
  let stop = () => {}
  onMounted(() => {
    stop = page.every(3000, () => (index.value = index.value + 1 < words().length ? index.value + 1 : 0))
  })
  return { index, hotWord: computed(() => words()[index.value] ?? ''), stop: () => stop() }
}
