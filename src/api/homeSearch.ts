/*
 * Reads recent searches, combined search results and the weather for five days.
 */
import { get, getMany } from '@/utils/operation'

export const getRecentSearchesList = getMany('searchterm/searchRecord/getRecentSearchesList')
export const queryBaiDuWeather5Days = get('homePage/queryBaiDuWeather5Days')
export const queryComprehensiveList = getMany('homePage/queryComprehensiveList')
