import { reactive, type Ref } from 'vue'
import type { ConversationItem } from '@/domain/assistant'

/** State of the long-press menus in a conversation, and of choosing questions to share. */
export function useMenus(items: Ref<ConversationItem[]>) {
  const state = reactive({
    /** long-press menus of answers are allowed to show */
    showLong: false,
    /** long-press menus of questions are allowed to show */
    showQuestion: false,
    /** questions have checkboxes */
    checkChat: false,
    /** the share sheet is open */
    showShare: false,
    /** ids of the checked questions */
    shareArr: [] as string[],
  })

  /** An item whose menu is open is marked in its own fields `types` (question) or `typeShare` (answer). */
  function clearMarks(...marks: ('types' | 'typeShare')[]) {
    for (const item of items.value) for (const mark of marks) if (item[mark]) item[mark] = ''
  }

  function close() {
    state.showLong = state.showQuestion = false
    clearMarks('types', 'typeShare')
  }

  return {
    state,
    clearMarks,
    openQuestionMenu(question: ConversationItem) {
      close()
      question.types = 'longpress'
      state.showQuestion = true
    },
    closeQuestionMenu: (question: ConversationItem) => void (question.types = ''),
    openAnswerMenu(answer: ConversationItem) {
      close()
      answer.typeShare = 'longpress'
      state.showLong = true
    },
    closeAnswerMenu(answer: ConversationItem) {
      answer.typeShare = ''
      state.showLong = false
    },
    close,
    startSharing() {
      Object.assign(state, { checkChat: true, showShare: true, showQuestion: false })
    },
    toggleShared(id: string) {
      state.shareArr = state.shareArr.includes(id) ? state.shareArr.filter(one => one !== id) : [...state.shareArr, id]
    },
    endSharing() {
      Object.assign(state, { checkChat: false, showShare: false, shareArr: [] })
    },
  }
}
