import { onClosing } from '../core/closing'
import { seed } from '../core/database'

interface StoredQuestion {
  id: string
  userId: string
  problem: string
  /** salted hash, because an answer works like a password */
  answer: string
}

declare module '../core/database' {
  interface Database {
    /** three for each user who has set them */
    securityQuestions: StoredQuestion[]
    /** user id → times of wrong answers */
    wrongAnswers: Map<string, number[]>
  }
}

seed('securityQuestions', () => [])
seed('wrongAnswers', () => new Map())
onClosing(({ user, db }) => void db.wrongAnswers.delete(user.id))
