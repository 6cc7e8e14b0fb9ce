/*
 * Declares the requests for past exchanges with the assistant: listing them, rating them, editing
 * them and reading a chosen set by their ids.
 */
import { protocol } from '../core/protocol'

/** A question to the assistant with its answer. */
const exchange = 'id problem answer isVoice voicePath userVoiceDuration goodStatus badStatus dateTime problemType'

protocol('GET chatBot/recordList', { takes: 'createBy', answers: exchange })
// Differs from the bad rating below in one field: `goodWords` here, `badWords` there.
protocol('GET chatBot/goodStatus', { takes: 'recordId status feedbackContent goodWords' })
protocol('GET chatBot/badStatus', { takes: 'recordId status feedbackContent badWords' })
protocol('POST chatBot/edit', { takes: 'id isDelete' })
protocol('GET wxshare/WxShareController/slrSessionRecordList', { takes: 'idList', answers: exchange })
