import dialogBox from './dialogBox.vue'
import { layOver } from './over'

/** A question of the phone's system. */
export interface Question {
  title?: string
  message?: string
  /** the answers from which the person chooses, one below the other */
  choices?: string[]
  confirmText?: string
  /** an empty text leaves only the way on */
  cancelText?: string
}

// Part of the app from the start: a question has to appear without a network too
const ask = (question: Question) => layOver<number>(dialogBox, question)

/** Asks for a yes or no. */
export const showModal = async (question: Omit<Question, 'choices'>) => (await ask(question)) === 0

/** Lets the person choose from a list; answers its place, or -1. */
export const showActionSheet = async (choices: string[], title?: string, message?: string) => (await ask({ choices, title, message })) ?? -1
