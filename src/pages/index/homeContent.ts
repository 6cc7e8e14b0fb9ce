import { reactive } from 'vue'
import { appFunctionalModuleList } from '@/api/appModule'
import { getHotWords, getListByStatues } from '@/api/home'
import { queryBaiDuWeather5Days } from '@/api/homeSearch'
import type { Banner, FunctionModule } from '@/domain/home'
import { withUnit } from '@/domain/money'
import { globalData } from '@/store/globalData'

/** Content of the home page. It outlives the page, so that the page is filled at once when it opens again. */
export const content = reactive({
  location: '菏泽市',
  temperature: '10℃',
  /** undefined until the first response; the page reserves space for them */
  modules: undefined as FunctionModule[] | undefined,
  banners: [] as Banner[],
  hotWords: [] as string[],
})

export async function loadModules() {
  try {
    content.modules = await appFunctionalModuleList()
  } finally {
    content.modules ??= []
  }
}

export async function loadBanners() {
  content.banners = await getListByStatues()
}

export async function loadHotWords() {
  content.hotWords = await getHotWords()
}

export async function loadWeather() {
  const { city } = globalData.location
  if (!city) return
  content.location = city
  const { result } = await queryBaiDuWeather5Days({ cityName: city })
  // Ignore a response for a city that was changed in the meantime
  if (result && city === globalData.location.city) content.temperature = withUnit(result.now.temp, '°C')
}
