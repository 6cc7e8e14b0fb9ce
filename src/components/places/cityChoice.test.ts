// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { createApp, h } from 'vue'
import { openPages, reLaunch } from '@/kit'
import { providePage } from '@/kit/page'
import { globalData } from '@/store/globalData'
import { useCityChoice } from './cityChoice'

const answers: Record<string, (daytemp: string) => void> = {}
vi.stubGlobal('fetch', (address: string) => new Promise<Response>(answer => {
  answers[new URL(address).searchParams.get('city')!] = daytemp => answer(Response.json({ forecasts: [{ casts: [{ daytemp }] }] }))
}))

test('when two components each choose a city, only the last choice sets the temperature and opens its page', async () => {
  reLaunch('/pages/weather/index')
  await vi.waitFor(() => expect(openPages.value).toHaveLength(1))
  const opened: string[] = []
  const control = (city: string) => h({
    setup() {
      void useCityChoice()(city).then(() => opened.push(city))
      return () => null
    },
  })
  createApp({
    setup() {
      providePage(openPages.value[0]!)
      return () => [control('济南市'), control('鞍山市')]
    },
  }).mount(document.createElement('div'))

  answers['鞍山市']!('8')
  await vi.waitFor(() => expect(globalData.location.temperature).toBe('8°C'))
  answers['济南市']!('15')
  await vi.waitFor(() => expect(opened).toEqual(['鞍山市']))
  expect(globalData.location).toMatchObject({ city: '鞍山市', temperature: '8°C' })
})
