import { ref, watch } from 'vue'
import { chinaTime } from '@/domain/time'
import { namesDay } from '@/domain/workForm'
import { showModal } from '@/kit'

const today = () => chinaTime().format('YYYY-MM-DD')

/**
 * Remembers on which day the user wrote a text, because "明天" means another day if it is sent later. `written` belongs into the draft of the
 * form. `confirmDays` lets the user check a text from an earlier day, and resolves with true if it can be sent.
 */
export function useWrittenDay(text: () => string) {
  const written = ref({ text: text(), day: today() })
  watch(text, now => {
    // A restored draft brings its day along
    if (now !== written.value.text) written.value = { text: now, day: today() }
  })

  async function confirmDays() {
    const { day } = written.value
    if (day === today() || !namesDay(text())) return true
    return showModal({ title: '请核对日子', message: `这段话是${chinaTime(day).format('M月D日')}写的，里面的日子还对吗？`, confirmText: '对，发布', cancelText: '去修改' })
  }
  return { written, confirmDays }
}
