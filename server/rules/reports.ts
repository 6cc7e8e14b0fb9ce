import { NoticeKind } from '../../src/domain/notice'
import { ReportKind } from '../../src/domain/report'
import { after, stamp } from '../core/database'
import { sendNotices } from './notices'

/** Plays the operator: after ten seconds the user gets a notice that the report was handled. Visitors get none. */
export function handleReport(report: { id: string; createBy: string }, orderType: ReportKind, about: string) {
  const kind = orderType === ReportKind.answer ? NoticeKind.answerReport : NoticeKind.report
  after(10_000, db => {
    if (!db.users.some(one => one.id === report.createBy)) return
    const content = { 举报内容: about, 处理结果: '已处理', 致谢: '感谢您的监督' }
    sendNotices(db, [{ kind, owner: report.createBy, title: '举报处理结果', content: JSON.stringify(content), dateTime: stamp(), orderType, dataId: report.id }])
  })
}
