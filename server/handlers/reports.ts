import { quoteText } from '../../src/domain/chat'
import { ReportKind } from '../../src/domain/report'
import { onPublic, refuse } from '../core/on'
import { after, newId, stamp } from '../core/database'
import { handleReported, textOf } from '../rules/circle'
import { handleReport } from '../rules/reports'
import { isSameParty } from '../seed/chats'

onPublic('GET report/userReporting/dictionaryValues', ({ db }) => ({ report_reason: db.dictionaries.report_reason }))

// Open to visitors, who report from shared pages
onPublic('POST report/userReporting/add', ({ data, user, db }) => {
  const { orderId = '', reason = '', particulars, contactInformation = '', fileAddress = '', reportContent = '', type } = data
  const about = { id: newId(), orderId, reason, createBy: user?.id ?? '', createTime: stamp() }
  if (particulars === undefined) {
    // Users can report only messages that were sent to them
    const message = db.chatMessages.find(one => one.id === orderId && user && isSameParty(one.toUser, user.id))
    if (Number(type) === ReportKind.message && !message) refuse('没有找到这条消息')
    db.reports.unshift({ ...about, reportContent, type: Number(type) })
    after(10_000, database => handleReported(database, orderId))
    const content = message ? quoteText(message) : textOf(db, orderId, user)
    return handleReport(about, Number(type), content ?? (reportContent || reason))
  }
  if (!db.dictionaries.report_reason!.some(one => one.value === reason)) refuse('请选择举报原因')
  if (!particulars) refuse('请填写具体描述')
  if ([...particulars].length > 1000 || [...contactInformation].length > 25) refuse('举报内容过长，请精简后再提交')
  if (fileAddress.split(',').length > 6) refuse('最多上传6张图片')
  db.reports.push({ ...about, particulars, contactInformation, fileAddress })
  handleReport(about, ReportKind.page, particulars)
})
