import type { AreaRecord, Banner } from '@/domain/home'
import { del, get, getMany, byItself, post, repeats } from '@/utils/operation'

/** a conversation on the instant-messaging service */
export interface ImConversationEntry {
  /** the other user's id */
  to_Account: string
  nikeName: string
  /** time of the last message, in seconds */
  msgTime: number
  /** full address */
  avatarImage: string
  unreadMessage: number
}

export const cityLevelCities = getMany<AreaRecord>('sys/areaCode/CityLevelCities')
export const deleteSession = del<unknown, { id: string }>('hierarchicalsystem/Tencent/DeleteSession')
export const getHotWords = getMany<string>('searchterm/searchRecord/getHotWords')
export const getListByStatues = getMany<Banner>('system/bannerOutside/getListByStatues')
export const getPictureByKey = get<{ picture?: string; pathType?: string; path?: string }>('sys/loadPageTable/queryByDate')
export const getSessionList = getMany<ImConversationEntry, never>('hierarchicalsystem/Tencent/getSessionList')
export const queryByName = getMany<AreaRecord, AreaRecord>('sys/areaCode/queryByName')
export const wordsAdd = post('searchterm/searchRecord/add', repeats)
/** Returns the user's signature for the instant-messaging service. */
export const getUserSig = get<string>('hierarchicalsystem/Tencent/getUserSig', byItself)
