import { computed, onMounted, ref } from 'vue'
import { getHotWords } from '@/api/home'
import { usePage } from '@/kit'

/** What everybody looks for; one after the other stands in the empty field, until the person types. */
export function useHotWords() {
  const page = usePage()
  const words = ref<string[]>([])
  const index = ref(0)
  let stop = () => {}

  void getHotWords().then(list => (words.value = [...list]))
  onMounted(() => {
    stop = page.every(3000, () => (index.value = index.value + 1 < words.value.length ? index.value + 1 : 0))
  })

  return {
    words,
    hotWord: computed(() => words.value[index.value] ?? ''),
    /** From now on the empty field shows nothing. */
    rest() {
      stop()
      if (words.value.length) words.value[index.value] = ''
    },
  }
}
