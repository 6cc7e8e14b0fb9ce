import { config } from '@/config'
import type { AnswerReport, FiledReport } from '@/domain/answerReport'
import type { AssistantAnswer, AssistantHistoryRecord } from '@/domain/assistant'
import type { DictionaryEntry } from '@/domain/dictionary'

import { me } from '@/store/me'
import { get, getMany, post, repeats } from '@/utils/operation'

interface Opinion {
  recordId?: string
  /** 1: set, 2: removed */
  status: number
  feedbackContent: string
}

/** an answer as speech */
export interface Speech {
  audioUrl?: string
  audioDuration?: number
}

export const ReportingAdd = post<unknown, AnswerReport>('kbot/slrAnswerReporting/add')
export const ReportingList = getMany<FiledReport, { createBy: string }>('kbot/slrAnswerReporting/list')

type Field = string | number | boolean
export const askAQuestion = (
  problem?: Field, voicePath?: Field, id?: Field, mapLatitudePerson?: Field, mapLongitudePerson?: Field, pageNo?: Field,
  isSearchAgain?: Field, type?: Field, agriculturalMaterialType?: Field, personalProblem?: Field, postFarmWork?: Field,
) => get<AssistantAnswer>('chatBot/askAQuestion')({
  problem, voicePath, id, mapLatitudePerson, mapLongitudePerson, pageNo: pageNo || 1,
  isSearchAgain, type, agriculturalMaterialType, personalProblem, postFarmWork,
})

export const badStatus = get<unknown, Opinion & { badWords: string }>('chatBot/badStatus')
export const chatBotDelete = post<unknown, { id: string; isDelete: 'Y' }>('chatBot/edit')
export const chatBotReport = post<unknown, { itemType: string; cont: string }>('chatBot/report')
export const goodStatus = get<unknown, Opinion & { goodWords: string }>('chatBot/goodStatus')
export const miniProgram = () => post('wechat/miniProgram/login')({ texjsCodet: config.miniProgramCode })
export const queryById = get<FiledReport, { id: string }>('kbot/slrAnswerReporting/queryById')
export const queryByUserId = get<unknown, { userId: string }>('merchant/sysUserIdentity/queryByUserId')
export const queryDictItemsByCode = getMany<DictionaryEntry, { dictCode: string }>('sys/dict/getDictByCode')
export const querySharedPoster = get<{ Picture?: string; Title?: string; Price?: string; OriginalPrice?: string }>('wxshare/WxShareController/querySharedPoster')
export const recordList = (pageNo = 1, pageSize = 20) =>
  getMany<AssistantHistoryRecord>('chatBot/recordList')({ pageNo, pageSize, createBy: me.id })
export const shareAdd = post('wxshare/WxShareController/add')
export const shareAddOthers = post('information_sharing/informationSharing/add')
export const slrContToSpeech = post<Speech, { text: string; slrSesRecId?: string }>('chatBot/slrContToSpeech', repeats)
export const slrContToSpeechCommand = post<Speech, AssistantAnswer>('chatBot/slrContToSpeechCommand', repeats)
export const slrSessionRecordList = getMany<AssistantHistoryRecord, { idList: string }>('wxshare/WxShareController/slrSessionRecordList')
