import type { FiledReport } from '../../src/domain/answerReport'
import type { UserReport } from '../../src/domain/report'
import { changedOnClosing } from '../core/closing'
import { seed } from '../core/database'

declare module '../core/database' {
  interface Database {
    /** `createBy` is empty when a visitor has reported */
    reports: (UserReport & { id: string; createBy: string; createTime: string })[]
    /** the newest first; `createBy` is empty when a visitor has reported */
    answerReports: (FiledReport & { createBy: string })[]
    /** reports about the assistant itself */
    assistantReports: { itemType: string; cont: string; createBy: string; dateTime: string }[]
  }
}

seed('reports', () => [])
changedOnClosing('reports', { createBy: '' })

seed('answerReports', () => [])
seed('assistantReports', () => [])
changedOnClosing('answerReports', { createBy: '' })
changedOnClosing('assistantReports', { createBy: '' })
