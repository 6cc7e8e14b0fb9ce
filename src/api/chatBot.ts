import { config } from '@/config'
import type { AnswerReport, FiledReport } from '@/domain/answerReport'
import { storage } from '@/kit'
import { get, post } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

export const ReportingAdd = post<unknown, AnswerReport>('kbot/slrAnswerReporting/add')
export const ReportingList = get<PageResult<FiledReport>, { createBy: string }>('kbot/slrAnswerReporting/list')

type Field = string | number | boolean
export const askAQuestion = (
  problem?: Field, voicePath?: Field, id?: Field, mapLatitudePerson?: Field, mapLongitudePerson?: Field, pageNo?: Field,
  isSearchAgain?: Field, type?: Field, agriculturalMaterialType?: Field, personalProblem?: Field, postFarmWork?: Field,
) => get('chatBot/askAQuestion')({
  problem, voicePath, id, mapLatitudePerson, mapLongitudePerson, pageNo: pageNo || 1,
  isSearchAgain, type, agriculturalMaterialType, personalProblem, postFarmWork,
})

export const badStatus = get('chatBot/badStatus')
export const chatBotDelete = post('chatBot/edit')
export const chatBotReport = post<unknown, { itemType: string; cont: string }>('chatBot/report')
export const goodStatus = get('chatBot/goodStatus')
export const miniProgram = () => post('wechat/miniProgram/login')({ texjsCodet: config.miniProgramCode })
export const queryById = get<FiledReport, { id: string }>('kbot/slrAnswerReporting/queryById')
export const queryByUserId = get('merchant/sysUserIdentity/queryByUserId')
export const queryDictItemsByCode = get<{ itemText: string; itemValue: string }[], { dictCode: string }>('sys/dict/getDictByCode')
export const querySharedPoster = get<{ Picture?: string; Title?: string; Price?: string; OriginalPrice?: string }>('wxshare/WxShareController/querySharedPoster')
export const recordList = (pageNo = 1, pageSize = 20) =>
  get('chatBot/recordList')({ pageNo, pageSize, createBy: storage.get('userid') })
export const shareAdd = post('wxshare/WxShareController/add')
export const shareAddOthers = post('information_sharing/informationSharing/add')
export const slrContToSpeech = post('chatBot/slrContToSpeech')
export const slrContToSpeechCommand = post('chatBot/slrContToSpeechCommand')
export const slrSessionRecordList = get('wxshare/WxShareController/slrSessionRecordList')

// No page calls these
export const createIndex = get('chatBot/createIndex')
export const queryIndex = get('chatBot/query/keyword')
