import { storage, usePage } from '@/kit'
import { globalData } from '@/store/globalData'
import { getForecast } from '@/utils/map/amap'
import { newestOnly } from '@/utils/newest'

/** Shared by all components that choose the app's city, so that the last choice wins. */
const newest = newestOnly()

/** Sets the app's city. The promise resolves half a second after the city's temperature has loaded, so that the caller can open the next page. */
export function useCityChoice() {
  const page = usePage()
  return async (city: string) => {
    storage.set('Recently', globalData.location.city)
    globalData.location.city = city
    globalData.isCityChosen = true
    const { forecasts } = (await newest(getForecast(city))).data
    const today = forecasts?.[0]?.casts?.[0]
    // Without a forecast the city stays chosen, but the promise never resolves, so no page opens
    if (!today) return new Promise<void>(() => {})
    globalData.location.temperature = `${today.daytemp}°C`
    await newest(page.wait(500))
  }
}
