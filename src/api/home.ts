import type { AreaRecord, Banner } from '@/domain/home'
import { del, get, getMany, post, repeats } from '@/utils/operation'

/** One conversation on the instant-messaging service. */
export interface ImConversationEntry {
  /** the other person's user id */
  to_Account: string
  nikeName: string
  /** of the last message, in seconds */
  msgTime: number
  /** a full address */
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
/** The user's signature for the instant-messaging service; the key that makes it never leaves the server. */
export const getUserSig = get<string>('hierarchicalsystem/Tencent/getUserSig')
