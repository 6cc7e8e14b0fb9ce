import type { WorksAsked } from '@/domain/listFilter'

/* Operators' names for operations of `farmWork`. */
export { addVoiceReleaseFarmWork, evaluationQueryId as queryById, queryPunlisherInfo as queryPublisherInfo, workEdit, workList as queryWorkListApp } from './farmWork'

/** What the operators' form filters by. */
export type WorkFilter = Required<Pick<WorksAsked, 'releaseTimeBegin' | 'releaseTimeEnd' | 'searchValue'>>
