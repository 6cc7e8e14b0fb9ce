/*
 * Requests for the assistant: asking questions, rating, reporting and sharing answers, turning
 * them into speech and reading the history. Most are bound to a path here and called with an
 * object elsewhere. `askAQuestion`, `miniProgram` and `recordList` build that object themselves.
 */
import { config } from '@/config'
import type { AskedAbout } from '@/domain/assistant'
import { me } from '@/store/me'
import { get, getMany, post, repeats } from '@/utils/operation'

/** Reports an answer of the assistant. */
export const ReportingAdd = post('kbot/slrAnswerReporting/add')
export const ReportingList = getMany('kbot/slrAnswerReporting/list')

/**
 * The arguments are positional, so a caller that skips one must pass `undefined` in its place. A
 * missing `pageNo` or 0 becomes 1; the other values go on unchanged, even an empty text.
 */
export const askAQuestion = (
  problem: string, voicePath?: string, id?: string, mapLatitudePerson?: number | '', mapLongitudePerson?: number | '', pageNo?: number,
  isSearchAgain?: number, type?: AskedAbout | '', agriculturalMaterialType?: string, personalProblem?: string, postFarmWork?: boolean,
) => get('chatBot/askAQuestion')({
  problem, voicePath, id, mapLatitudePerson, mapLongitudePerson, pageNo: pageNo || 1,
  isSearchAgain, type, agriculturalMaterialType, personalProblem, postFarmWork,
})

export const badStatus = get('chatBot/badStatus')
/** Deletes a question and its answer from the history. */
export const chatBotDelete = post('chatBot/edit')
export const chatBotReport = post('chatBot/report')
export const goodStatus = get('chatBot/goodStatus')
export const miniProgram = () => post('wechat/miniProgram/login')({ texjsCodet: config.miniProgramCode })
export const queryById = get('kbot/slrAnswerReporting/queryById')
/** 0 if the user has no verified identity, without which the assistant publishes no farm works. */
export const queryByUserId = get('merchant/sysUserIdentity/queryByUserId')
/**
 * Uses the same path as `getDictByCode` in `dict`, but takes an object instead of the bare code.
 */
export const queryDictItemsByCode = getMany('sys/dict/getDictByCode')
export const querySharedPoster = get('wxshare/WxShareController/querySharedPoster')
/**
 * `me.id` is read at each call, so the history follows a change of user. Without arguments it asks
 * for page 1 with 20 records.
 */
export const recordList = (pageNo = 1, pageSize = 20) =>
  getMany('chatBot/recordList')({ pageNo, pageSize, createBy: me.id })
export const shareAdd = post('wxshare/WxShareController/add')
export const shareAddOthers = post('information_sharing/informationSharing/add')
export const slrContToSpeech = post('chatBot/slrContToSpeech', repeats)
export const slrContToSpeechCommand = post('chatBot/slrContToSpeechCommand', repeats)
export const slrSessionRecordList = getMany('wxshare/WxShareController/slrSessionRecordList')
