// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { storage } from '@/kit'
import { Refused } from '@/kit/outcome'
import { getDictionary } from './dictionary'

const replies: object[] = []
const asked: string[] = []
vi.stubGlobal('fetch', async (url: string) => {
  asked.push(url)
  return new Response(JSON.stringify(replies.shift()))
})

beforeEach(() => {
  storage.clear()
  asked.length = replies.length = 0
})

it('loads each dictionary once, even if it is empty', async () => {
  replies.push({ success: false }, { success: true, result: [] })
  await expect(getDictionary('machine_sort')).rejects.toThrow(Refused)
  expect([await getDictionary('machine_sort'), await getDictionary('machine_sort')]).toEqual([[], []])
  expect(asked).toHaveLength(2)
})
