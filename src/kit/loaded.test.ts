import { expect, it } from 'vitest'
import { Failed, Refused } from '@/utils/outcome'
import { useLoaded } from './loaded'

it.each([
  ['a record', { id: '7' }, 'loaded'],
  ['records', [{ id: '7' }], 'loaded'],
  ['nothing', null, 'empty'],
  ['an empty list', [], 'empty'],
  ['an envelope without a result', { success: true, code: 200, message: '', result: null }, 'empty'],
  ['a text', '文字', 'empty'],
  ['a refusal', new Refused(), 'refused'],
  ['no network', new Failed(), 'offline'],
])('a page that asked for a record and got %s knows how it stands', async (_, answer, state) => {
  const record = useLoaded(async () => {
    if (answer instanceof Error) throw answer
    return answer as object
  })
  expect(record.state.value).toBe('loading')
  await record.load()
  expect([record.state.value, record.value.value]).toEqual([state, state === 'loaded' ? answer : undefined])
})

it('what is there stays until something newer has come', async () => {
  const answers = [async () => ({ id: '7' }), async () => Promise.reject(new Failed()), async () => ({ id: '8' })]
  const record = useLoaded<{ id: string }>(() => answers.shift()!())
  await record.load()
  await record.load()
  expect([record.state.value, record.value.value]).toEqual(['loaded', { id: '7' }])
  await record.load()
  expect(record.value.value).toEqual({ id: '8' })
})
