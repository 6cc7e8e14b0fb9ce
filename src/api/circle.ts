import { ApprovalState } from '@/domain/circle'
import { delText, get, getMany, post, postText, put } from '@/utils/operation'

export { addCollection as informationCollection, addLikes as informationLikes, deleteCollect as deleteCollectOrFollowOrLike } from './user'
/** A user's posts by day; `createDate` is a month such as "2025-3". */
export const farmerCircleGroupingList = getMany('system/nongyouCircle/farmerCircleGroupingList')
export const nongyouCircleAdd = postText('system/nongyouCircle/add')
export const nongyouCircleCommentAdd = post('system/nongyouCircleComment/add')
export const nongyouCircleCommentDelete = delText('system/nongyouCircleComment/delete')
/** Removes an approval from the operators' list, but not the post. */
export const nongyouCircleDel = delText('system/reviewRecordNongyouCircle/delete')
export const nongyouCircleDelete = delText('system/nongyouCircle/delete')
export const nongyouCircleEdit = post('system/nongyouCircle/edit')
/** Approvals of posts, for operators. */
export const nongyouCircleList = get('system/reviewRecordNongyouCircle/list')
export const nongyouCircleManageCircleById = get('system/nongyouCircle/selectNongyouCircleById')
export const nongyouCircleManageDel = nongyouCircleDelete
/** Hides a post, shows it again, or changes its content. */
export const nongyouCircleManageEdit = postText('system/nongyouCircle/edit')
export const nongyouCircleManageList = get('system/nongyouCircle/list')
/** The posts of the feed. */
export const nongyouCircleQueryList = getMany('system/nongyouCircleComment/queryList')
export const nongyouCircleReApprove = post('system/nongyouCircle/reApprove')
export const nongyouCirclequeryById = get('system/reviewRecordNongyouCircle/queryById')
/** Approves or rejects a post. */
export const nongyouCirclequeryEdit = put('system/reviewRecordNongyouCircle/edit')
export const selectNongyouCircleById = nongyouCircleManageCircleById
/** The number of posts that wait for approval. */
export const UnprocessedTasks = async () => (await nongyouCircleList({ state: ApprovalState.waiting, pageNo: 1, pageSize: 1 })).total
