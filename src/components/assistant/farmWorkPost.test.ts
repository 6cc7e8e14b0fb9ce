// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { useFarmWorkPost } from './farmWorkPost'

const posted: object[] = []
vi.mock('@/api/chatBot', () => ({ queryByUserId: async () => '1' }))
vi.mock('@/api/farmWork', () => ({
  addVoiceReleaseFarmWork: async ({ farmWorkContent, chineseAddress, mapLatitude }: Record<string, string>) => {
    posted.push([farmWorkContent, chineseAddress, mapLatitude])
    return { success: true }
  },
}))
vi.mock('@/kit', async original => ({ ...await original<object>(), usePage: () => ({ later: () => {} }) }))

const flushPromises = () => new Promise(resolve => setTimeout(resolve))

it('farm work is posted once, after the position was found; without a position it gets default coordinates', async () => {
  const place = { latitude: '' as number | '', longitude: '' as number | '', location: '' }
  let resolvePosition = () => {}
  const positionFound = new Promise<void>(resolve => (resolvePosition = resolve))
  const { post } = useFarmWorkPost({ place, findAddress: () => positionFound })
  for (const sentence of ['找5个人收玉米', '找2个人浇地', '找5个人收玉米']) void post(sentence)
  await flushPromises()
  expect(posted).toEqual([])
  Object.assign(place, { latitude: 35.2, longitude: 115.5, location: '牡丹区' })
  resolvePosition()
  await flushPromises()
  expect(posted).toEqual([['找5个人收玉米', '牡丹区', 35.2], ['找2个人浇地', '牡丹区', 35.2]])

  const { post: postWithoutPosition } = useFarmWorkPost({ place: { latitude: '', longitude: '', location: '' }, findAddress: async () => {} })
  await postWithoutPosition('找1个人种蒜')
  expect(posted.at(-1)).toEqual(['找1个人种蒜', '', '35.2640'])
})
