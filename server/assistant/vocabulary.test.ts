import { expect, test } from 'vitest'
import '../core/app'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'
import { answerQuestion } from './answerQuestion'
import { keywordForms } from './vocabulary'

resetDatabase()
const answer = (text: string) => answerQuestion({ text, db: db(), user: db().users.find(one => one.id === people.farmer.id), page: 1 })

test.each(keywordForms.filter(one => one.questions.length))('the words for "$kind" need $form', one => {
  for (const question of one.questions) {
    const understood = answer(question)
    const at = keywordForms.indexOf(one)
    keywordForms.splice(at, 1)
    expect.soft(answer(question), question).not.toEqual(understood)
    keywordForms.splice(at, 0, one)
  }
})
