import { reactive } from 'vue'
import { appFunctionalModuleList } from '@/api/appModule'
import { getHotWords, getListByStatues } from '@/api/home'
import { queryBaiDuWeather5Days } from '@/api/homeSearch'
import type { Banner, FunctionModule } from '@/domain/home'
import { withUnit } from '@/domain/money'
import { globalData } from '@/store/globalData'

/** What the head of the home page shows. It outlives the page, so that a page that is opened anew is not empty. */
export const content = reactive({
  location: '菏泽市',
  temperature: '10℃',
  /** missing until the first answer, for which the page keeps room */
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
  // A slow answer for the city before is none
  if (result && city === globalData.location.city) content.temperature = withUnit(result.now.temp, '°C')
}
