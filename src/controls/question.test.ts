import { expect, it } from 'vitest'
import { useQuestion } from './question'

it.each([
  ['closes a question about the same record, which the user was asked again on a slow line', { id: '1', name: '小麦' }, false],
  ['leaves a question about another record open', { id: '2', name: '玉米' }, true],
])('the end of an action %s', async (_, next, open) => {
  let end = () => {}
  const question = useQuestion(async (_record: { id: string; name: string }, close) => {
    close()
    await new Promise<void>(resolve => (end = resolve))
  })
  question.ask({ id: '1', name: '小麦' })
  const ended = question.confirm()
  expect(question.open).toBe(false)
  question.ask(next)
  end()
  await ended
  expect(question.open).toBe(open)
})
