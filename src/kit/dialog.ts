import dialogBox from './dialogBox.vue'
import { showOverlay } from './overlay'

/** A system dialog. */
export interface Question {
  title?: string
  message?: string
  /** title of the record that the question is about, or the beginning of its text */
  about?: string
  /** options below each other, one of which the user picks */
  choices?: string[]
  confirmText?: string
  /** an empty text hides the button */
  cancelText?: string
}

// The component is not loaded on demand, because dialogs have to open without a network, too
const ask = (question: Question) => showOverlay<number>(dialogBox, question)

/** Resolves with true if the user confirms. */
export const showModal = async (question: Omit<Question, 'choices'>) => (await ask(question)) === 0

/** Resolves with the index of the chosen option, or with -1 if the user cancels. */
export const showActionSheet = async (choices: string[], title?: string, message?: string) => (await ask({ choices, title, message })) ?? -1
