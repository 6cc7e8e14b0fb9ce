import type { FarmWork, Publisher, WorkState } from '@/domain/farmWork'
import type { WorkItem } from '@/domain/feedItem'
import type { ListOrder } from '@/domain/listFilter'
import type { FootprintKind } from '@/domain/mark'
import { get, post, postMany, repeats } from '@/utils/operation'

/** The first and the last day of release such as "2026-03-05", and a part of the title; an empty text narrows nothing. */
export interface WorkFilter { releaseTimeBegin: string; releaseTimeEnd: string; searchValue: string }

export const addVoiceReleaseFarmWork = post<unknown, { createBy: string; farmWorkContent: string; mapLongitude: number; mapLatitude: number; chineseAddress: string }>('nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork')
export const queryById = post<FarmWork, { associationNumber: string; browseType: FootprintKind.work }>('nmhzfarmwork/zidiFarmWork/queryById', repeats)
export const queryPublisherInfo = get<Publisher, { workId: string; publisherId: string }>('nmhzfarmwork/zidiFarmWork/queryPublisherInfo')
/** The works of all publishers, whatever became of them. */
export const queryWorkListApp = postMany<WorkItem, WorkFilter & { type: ListOrder.any; pageNo: number; pageSize: number }>('nmhzfarmwork/zidiFarmWork/queryWorkListApp')
export const workEdit = post<unknown, { id: string; farmState: WorkState.cancelled }>('nmhzfarmwork/zidiFarmWork/edit')

// The app server answers these too; no page calls them
export const queryFarmPeopleListApp = post('nmhzfarmpeople/zidiFarmPeople/queryFarmPeopleListApp', repeats)
