import { storage, usePage } from '@/kit'
import { globalData } from '@/store/globalData'
import { getForecast } from '@/utils/map/amap'
import { newestOnly } from '@/utils/newest'

/** The app has one city, however many lists and boxes offer it. */
const newest = newestOnly()

/** Makes a city the app's own, and answers when its weather is known and a moment has passed. */
export function useCityChoice() {
  const page = usePage()
  return async (city: string) => {
    storage.set('Recently', globalData.location.city)
    globalData.location.city = city
    globalData.isCityChosen = true
    const { forecasts } = (await newest(getForecast(city))).data
    const today = forecasts?.[0]?.casts?.[0]
    // Without weather nothing opens: the city itself is chosen all the same
    if (!today) return new Promise<void>(() => {})
    globalData.location.temperature = `${today.daytemp}°C`
    await newest(page.wait(500))
  }
}
