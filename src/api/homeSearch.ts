import type { FeedItem } from '@/domain/feedItem'
import type { Forecast } from '@/domain/home'
import { get, getMany, post, repeats } from '@/utils/operation'

export const getRecentSearchesList = getMany<{ searchTerm: string }, { createBy: string }>('searchterm/searchRecord/getRecentSearchesList')
export const queryBaiDuWeather5Days = get<{ result?: Forecast }, { cityName: string }>('homePage/queryBaiDuWeather5Days')
export const queryComprehensiveList = getMany<FeedItem>('homePage/queryComprehensiveList')

// The app server answers these too; no page calls them
export const loadTreeChildren = get('sys/category/loadTreeChildren')
export const queryAgriculturalMaterialListApp = post('agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp', repeats)
export const queryNewProduct = get('homePage/queryRecNewProductAndVicinity')
export const searchPromptWords = get('homePage/searchPromptWords')
