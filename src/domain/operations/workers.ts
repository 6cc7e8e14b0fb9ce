import type { WorkerProfileForm, WorkerProfileRecord } from '../farmWork'
import type { WorkerItem } from '../feedItem'
import type { PeopleAsked } from '../listFilter'
import type { FootprintKind } from '../mark'

interface WorkerProfile {
  queryPeopleInfo?: WorkerItem & { phone?: string }
  /** 0: the current user has not invited this worker */
  queryInviteStatus?: number
}

/** `associationNumber` is the id of the worker's profile, `viewedByid` the worker, `createBy` the current user. */
interface ProfileAsked { associationNumber: string; browseType: FootprintKind; viewedByid: string; mapLongitudePerson: string; mapLatitudePerson?: string; createBy?: string }

declare module '../operation' {
  interface Operations {
    'POST nmhzfarmpeople/zidiFarmPeople/queryFarmPeopleListApp': { takes: PeopleAsked; answers: { farmPeoplePublicList?: WorkerItem[] } }
    'POST nmhzfarmpeople/zidiFarmPeople/queryPeopleById': { takes: ProfileAsked; answers: WorkerProfile }
    'POST nmhzfarmpeople/zidiFarmPeople/add': { takes: WorkerProfileForm }
    'POST nmhzfarmpeople/zidiFarmPeople/edit': { takes: WorkerProfileForm }
    'GET nmhzfarmpeople/zidiFarmPeople/getZidiFarmPeopleByUserId': { answers: Partial<Omit<WorkerProfileRecord, 'createBy'>> }
  }
}
