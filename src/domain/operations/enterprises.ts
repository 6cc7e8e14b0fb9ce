/*
 * Types the reads of enterprises and of the grades within a gradeType.
 */
import type { Enterprise } from '../enterprise'
import type { Grade } from '../grade'
import type { ShopReply } from '../shop'

declare module '../operation' {
  // queryGradeByCount may answer without gradeName, so a count can have no grade to show; the
  // count itself is sent as text. getEnterpriseById also needs a userId and answers a ShopReply,
  // not the Enterprise that queryById gives.
  interface Operations {
    'GET hierarchicalsystem/hierarchicalSystem/list': { takes: { gradeType: number | string }; answers: PageResult<Grade> }
    'GET enterpriseinformation/enterpriseInformation/queryById': { takes: { id: string }; answers: Enterprise }
    'GET hierarchicalsystem/hierarchicalSystem/queryGradeByCount': { takes: { count: string; gradeType: number }; answers: { gradeName?: string } }
    'GET enterpriseinformation/enterpriseInformation/getEnterpriseById': { takes: { id: string; userId: string }; answers: ShopReply }
  }
}
