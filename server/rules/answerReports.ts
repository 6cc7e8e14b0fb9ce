import type { FiledReport } from '../../src/domain/answerReport'
import type { Database } from '../core/database'

export const splitCodes = (text: string) => text.split(',').filter(Boolean)

/** The report with the texts of its reasons in place of their codes. */
export function withReasonTexts(db: Database, report: FiledReport): FiledReport {
  const reasons = db.dictionaries.report_content_type!
  const texts = splitCodes(report.reportContentType).map(value => reasons.find(one => one.value === value)?.text)
  return { ...report, reportContentType: texts.join('、') }
}
