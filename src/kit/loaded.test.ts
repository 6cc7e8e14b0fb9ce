// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { Failed, Refused } from './outcome'
import { useRetryOnTap } from './retryOnTap'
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
])('after an answer with %s the state is right', async (_, answer, state) => {
  const record = useLoaded(async () => {
    if (answer instanceof Error) throw answer
    return answer as object
  })
  expect(record.state.value).toBe('loading')
  await record.load()
  expect([record.state.value, record.value.value]).toEqual([state, state === 'loaded' ? answer : undefined])
})

it('keeps the old value until a new one has arrived, for which it asks again with the next tap', async () => {
  const answers = [async () => ({ id: '7' }), async () => Promise.reject(new Failed()), async () => ({ id: '8' })]
  const page = effectScope()
  const record = page.run(() => useLoaded<{ id: string }>(() => answers.shift()!()))!
  await record.load()
  await record.load()
  expect([record.state.value, record.value.value]).toEqual(['loaded', { id: '7' }])
  dispatchEvent(new Event('click'))
  await vi.waitFor(() => expect(record.value.value).toEqual({ id: '8' }))
  page.stop()
})

it('after a network error one tap loads everything that is missing, once', async () => {
  const asked: string[] = []
  let isOnline = false
  const ask = (what: string) => async () => {
    asked.push(what)
    if (!isOnline) throw new Failed()
    return { what }
  }
  const page = effectScope()
  const [record, loadChoices] = page.run(() => [useLoaded(ask('record')), useRetryOnTap(ask('choices'))] as const)!
  await record.load()
  await expect(loadChoices()).rejects.toThrow(Failed)

  isOnline = true
  // A button of the page loads the record on the same tap
  void record.load()
  dispatchEvent(new Event('click'))
  dispatchEvent(new Event('click'))
  expect(asked).toEqual(['record', 'choices', 'record', 'choices'])
  page.stop()
})
