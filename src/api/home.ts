import type { AreaRecord, Banner } from '@/domain/home'
import { del, get, getMany, post } from '@/utils/operation'

export const cityLevelCities = getMany<AreaRecord>('sys/areaCode/CityLevelCities')
export const deleteSession = del('hierarchicalsystem/Tencent/DeleteSession')
export const getHotWords = getMany<string>('searchterm/searchRecord/getHotWords')
export const getListByStatues = getMany<Banner>('system/bannerOutside/getListByStatues')
export const getPictureByKey = get<{ picture?: string; pathType?: string; path?: string }>('sys/loadPageTable/queryByDate')
export const getSessionList = () => get('hierarchicalsystem/Tencent/getSessionList')()
export const queryByName = getMany<AreaRecord, AreaRecord>('sys/areaCode/queryByName')
export const wordsAdd = post('searchterm/searchRecord/add')
/** The user's signature for the instant-messaging service; the key that makes it never leaves the server. */
export const getUserSig = get<string>('hierarchicalsystem/Tencent/getUserSig')
