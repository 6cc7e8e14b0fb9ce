/*
 * Types the requests for farm works, from posting and approval to the lists of publishers and
 * workers. `edit` takes either an operator's full approval with its texts or just an id with a new
 * state. `queryById` and `queryByIdH5` share both their parameters and their answer, so a change
 * to `WorkAsked` or `FarmWorkForUser` reaches both.
 */
import type { FarmWork, FarmWorkForUser, OwnWork, Publisher, WorkPost, WorkState } from '../farmWork'
import type { WorkItem } from '../feedItem'
import type { WorksAsked } from '../listFilter'
import type { FootprintKind } from '../mark'

/** An operator's decision, with the texts as the operator has edited them. */
type WorkApproval = Pick<FarmWork, 'id' | 'workTitle' | 'workDetails' | 'chineseAddress' | 'createTime' | 'workplacePhoto' | 'farmState'> & { approvalComments: string }

/** `createBy` is the current user, `orderId` an enrolment on the farm work. */
interface WorkAsked { associationNumber: string; browseType: FootprintKind; createBy?: string; orderId?: string }

declare module '../operation' {
  // `list` takes `farmState` as any text, while the other requests here that send a state by
  // itself restrict it to `WorkState`.
  interface Operations {
    'GET nmhzfarmwork/zidiFarmWork/list': { takes: { farmState: string; pageNum: number; pageSize: number }; answers: PageResult<FarmWork> }
    'POST nmhzfarmwork/zidiFarmWork/edit': { takes: WorkApproval | { id: string; farmState: WorkState } }
    'POST nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork': {
      /**
       * The content goes in as one text, not as the fields of a `WorkPost`. Coordinates may be
       * numbers or text.
       */
      takes: { createBy: string; farmWorkContent: string; mapLongitude: number | string; mapLatitude: number | string; chineseAddress: string }
      /**
       * `success` may be missing, which a plain condition treats like false.
       */
      answers: { success?: boolean }
    }
    'POST nmhzfarmwork/zidiFarmWork/add': { takes: WorkPost; answers: string }
    'GET nmhzfarmwork/zidiFarmWork/queryMyFarmWorkByViewedBy': { takes: { userId: string; farmState: WorkState; viewedBy: string }; answers: FarmWork[] }
    'DELETE nmhzfarmwork/zidiFarmWork/tombstoneById': { takes: { id: string }; answers: string }
    'POST nmhzfarmwork/zidiFarmWork/queryById': { takes: WorkAsked; answers: FarmWorkForUser }
    'POST nmhzfarmwork/zidiFarmWork/queryByIdH5': { takes: WorkAsked; answers: FarmWorkForUser }
    'GET agriculturalassistancework/agriculturalAssistanceWork/queryById': { takes: { id: string }; answers: Partial<FarmWork> }
    'GET nmhzfarmwork/zidiFarmWork/queryMyFarmWorkList': { takes: { userId: string; farmState?: WorkState }; answers: OwnWork[] }
    'GET nmhzfarmwork/zidiFarmWork/queryPublisherInfo': { takes: { workId: string; publisherId: string }; answers: Publisher }
    'POST nmhzfarmwork/zidiFarmWork/queryWorkListApp': { takes: WorksAsked; answers: WorkItem[] }
  }
}
