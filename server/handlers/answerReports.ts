import { ReportKind } from '../../src/domain/report'
import { onPublic, paged, refuse } from '../core/on'
import { newId, stamp, type Database } from '../core/database'
import { withReasonTexts, splitCodes } from '../rules/answerReports'
import { handleReport } from '../rules/reports'

onPublic('POST kbot/slrAnswerReporting/add', ({ data, user, db }) => {
  const { reportContentType = '', reportInfo = '', reportPic = '', contactInfo = '', slrRecId } = data
  const reasons = db.dictionaries.report_content_type!.map(one => one.value)
  if (!splitCodes(reportContentType).length || !splitCodes(reportContentType).every(one => reasons.includes(one))) refuse('请选择举报内容问题')
  if (!reportInfo) refuse('请输入举报理由')
  if ([...reportInfo].length > 200 || [...contactInfo].length > 30) refuse('举报内容过长，请精简后再提交')
  if (splitCodes(reportPic).length > 4) refuse('最多上传4张图片')
  const report = { id: newId(), reportContentType, reportInfo, reportPic, contactInfo, slrRecId, createBy: user?.id ?? '', dateTime: stamp() }
  db.answerReports.unshift(report)
  handleReport(report, ReportKind.answer, reportInfo)
})

const ownReports = (db: Database, userId?: string) =>
  db.answerReports.filter(one => userId && one.createBy === userId).map(one => withReasonTexts(db, one))

onPublic('GET kbot/slrAnswerReporting/list', ({ user, db }) => {
  const reports = ownReports(db, user?.id)
  // The page shows all reports without paging
  return paged(reports, { pageSize: reports.length })
})

onPublic('GET kbot/slrAnswerReporting/queryById', ({ data, user, db }) =>
  ownReports(db, user?.id).find(one => one.id === data.id) ?? refuse('没有找到这条反馈'))

onPublic('POST chatBot/report', ({ data, user, db }) => {
  const { itemType = '', cont = '' } = data
  if (!itemType) refuse('请选择举报类型！')
  db.assistantReports.push({ itemType: String(itemType), cont: String(cont), createBy: user?.id ?? '', dateTime: stamp() })
})
