import { shallowRef } from 'vue'

/** A question of the phone's system, over everything else. */
export interface Dialog {
  title?: string
  message?: string
  /** the answers from which the person chooses, one below the other */
  choices?: string[]
  confirmText?: string
  /** an empty text leaves only the way on */
  cancelText?: string
  answer: (choice: number) => void
}

export const dialogs = shallowRef<Dialog[]>([])

/** Puts a question; the answer is the chosen place, or -1 when the person turned away. */
function ask(dialog: Omit<Dialog, 'answer'>): Promise<number> {
  return new Promise(resolve => {
    const question: Dialog = {
      ...dialog,
      answer(choice) {
        dialogs.value = dialogs.value.filter(one => one !== question)
        resolve(choice)
      },
    }
    dialogs.value = [...dialogs.value, question]
  })
}

/** Asks for a yes or no. */
export const showModal = async (question: Pick<Dialog, 'title' | 'message' | 'confirmText' | 'cancelText'>) => (await ask(question)) === 0

/** Lets the person choose from a list; answers its place, or -1. */
export const showActionSheet = (choices: string[], title?: string, message?: string) => ask({ choices, title, message })
