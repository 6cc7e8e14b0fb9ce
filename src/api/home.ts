/*
 * Requests for the home page and its surroundings: cities, hot search words, banners, the start
 * picture and chat sessions.
 */
import { del, get, getMany, byItself, post, repeats } from '@/utils/operation'

/**
 * Has another path than `cityLevelCities` in `farmProduct`, so the two can't replace each other.
 */
export const cityLevelCities = getMany('sys/areaCode/CityLevelCities')
export const deleteSession = del('hierarchicalsystem/Tencent/DeleteSession')
export const getHotWords = getMany('searchterm/searchRecord/getHotWords')
export const getListByStatues = getMany('system/bannerOutside/getListByStatues')
/** The picture of the start page. */
export const getPictureByKey = get('sys/loadPageTable/queryByDate')
export const getSessionList = getMany('hierarchicalsystem/Tencent/getSessionList')
export const queryByName = getMany('sys/areaCode/queryByName')
/**
 * With `repeats`, since a user may search for the same words again.
 */
export const wordsAdd = post('searchterm/searchRecord/add', repeats)
/** Returns the user's signature for the instant-messaging service. */
export const getUserSig = get('hierarchicalsystem/Tencent/getUserSig', byItself)
