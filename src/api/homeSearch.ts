import type { FeedItem } from '@/domain/feedItem'
import type { Forecast } from '@/domain/home'
import { get, getMany } from '@/utils/operation'

export const getRecentSearchesList = getMany<{ searchTerm: string }, { createBy: string }>('searchterm/searchRecord/getRecentSearchesList')
export const queryBaiDuWeather5Days = get<{ result?: Forecast }, { cityName: string }>('homePage/queryBaiDuWeather5Days')
export const queryComprehensiveList = getMany<FeedItem>('homePage/queryComprehensiveList')
