/* Operators' names for operations of `farmWork`. */
export { addVoiceReleaseFarmWork, evaluationQueryId as queryById, queryPunlisherInfo as queryPublisherInfo, workEdit, workList as queryWorkListApp } from './farmWork'

/** The first and last day of release such as "2026-03-05", and a part of the title. An empty text doesn't filter. */
export interface WorkFilter { releaseTimeBegin: string; releaseTimeEnd: string; searchValue: string }
