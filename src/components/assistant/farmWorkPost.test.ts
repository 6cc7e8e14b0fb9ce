import { expect, it, vi } from 'vitest'
import { useFarmWorkPost } from './farmWorkPost'

const posted: object[] = []
vi.mock('@/api/chatBot', () => ({ queryByUserId: async () => '1' }))
vi.mock('@/api/farmWork', () => ({
  addVoiceReleaseFarmWork: async ({ farmWorkContent: words, chineseAddress: at, mapLatitude }: Record<string, string>) => {
    posted.push([words, at, mapLatitude])
    return { success: true }
  },
}))
vi.mock('@/kit', async original => ({ ...await original<object>(), usePage: () => ({ later: () => {} }) }))

const settled = () => new Promise(resolve => setTimeout(resolve))

it('each demand waits for its place and is posted once; without one it takes the fallback', async () => {
  const place = { latitude: '' as number | '', longitude: '' as number | '', location: '' }
  let find = () => {}
  const isFound = new Promise<void>(resolve => (find = resolve))
  const { post } = useFarmWorkPost({ place, findAddress: () => isFound })
  for (const words of ['找5个人收玉米', '找2个人浇地', '找5个人收玉米']) void post(words)
  await settled()
  expect(posted).toEqual([])
  Object.assign(place, { latitude: 35.2, longitude: 115.5, location: '牡丹区' })
  find()
  await settled()
  expect(posted).toEqual([['找5个人收玉米', '牡丹区', 35.2], ['找2个人浇地', '牡丹区', 35.2]])

  const { post: postNowhere } = useFarmWorkPost({ place: { latitude: '', longitude: '', location: '' }, findAddress: async () => {} })
  await postNowhere('找1个人种蒜')
  expect(posted.at(-1)).toEqual(['找1个人种蒜', '', '35.2640'])
})
