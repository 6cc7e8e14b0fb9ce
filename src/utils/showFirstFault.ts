import { nextTick } from 'vue'
import { topPage } from '@/kit'

/** Scrolls to the first field that a check has marked. It may lie above the screen, and the user would see no answer to the tap. */
export async function showFirstFault() {
  await nextTick()
  topPage.value?.scroller?.querySelector('.van-field--error, .van-field__error-message')?.scrollIntoView({ block: 'center', behavior: 'smooth' })
}
