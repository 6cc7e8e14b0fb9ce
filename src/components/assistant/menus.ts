import { reactive, type Ref } from 'vue'
import type { ConversationItem } from '@/domain/assistant'

/** What lies open over a conversation: menus of its items, and the choice of questions to share. */
export function useMenus(items: Ref<ConversationItem[]>) {
  const state = reactive({
    /** the menus of answers, and those of questions, may show */
    showLong: false,
    showQuestion: false,
    /** questions are being ticked, and the sheet to share them shows */
    checkChat: false,
    showShare: false,
    shareArr: [] as string[],
  })

  function clearMarks(...marks: ('types' | 'typeShare')[]) {
    for (const item of items.value) for (const mark of marks) if (item[mark]) item[mark] = ''
  }

  return {
    state,
    clearMarks,
    showLong: (shows: boolean) => void (state.showLong = shows),
    showQuestion: () => void (state.showQuestion = true),
    close() {
      state.showLong = state.showQuestion = false
      clearMarks('types', 'typeShare')
    },
    startSharing() {
      Object.assign(state, { checkChat: true, showShare: true, showQuestion: false })
    },
    pick(id: string) {
      state.shareArr = state.shareArr.includes(id) ? state.shareArr.filter(one => one !== id) : [...state.shareArr, id]
    },
    endSharing() {
      Object.assign(state, { checkChat: false, showShare: false, shareArr: [] })
    },
  }
}
