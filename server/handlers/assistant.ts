import { think } from '../assistant/mind'
import { lookAt } from '../assistant/photo'
import type { Question } from '../assistant/question'
import { onOpen } from '../core/on'
import { keep } from '../rules/conversations'

interface Asked {
  problem?: string
  voicePath?: string
  id?: string
  mapLatitudePerson?: string
  mapLongitudePerson?: string
  pageNo?: string
  isSearchAgain?: string
  /** 1 supplies, 2 machines, 3 a photo whose stored path is the question */
  type?: string
}

onOpen<Asked>('GET chatBot/askAQuestion', ({ data, user, db }) => {
  const { mapLongitudePerson: longitude, mapLatitudePerson: latitude } = data
  const question: Question = {
    text: (data.problem ?? '').trim().slice(0, 300),
    db,
    user,
    point: Number(longitude) && Number(latitude) ? [Number(longitude), Number(latitude)] : undefined,
    page: Number(data.isSearchAgain) === 1 ? Math.max(1, Number(data.pageNo) || 1) : 1,
  }
  return keep(db, user, Number(data.type) === 3 ? lookAt(question.text) : think(question), data)
})
