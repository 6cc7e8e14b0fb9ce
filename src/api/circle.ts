import type { CircleFilter, ManagedPost, NongyouCircle, NongyouCircleComment, PostForm, PostGroup, PostState, ApprovalRecord } from '@/domain/circle'
import type { FavouriteKind, LikeKind } from '@/domain/mark'
import { del, delText, get, getMany, post, postText, put, repeats } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

interface Paged { pageNo: number; pageSize: number }

/** Removes a like ("Y") or a favourite ("N"). */
export const deleteCollectOrFollowOrLike = del<unknown, { createBy: string; informationNumber: string; likeStatus: 'Y' | 'N'; followPeopleId?: string }>('information_collection/informationCollection/deleteCollectOrFollowOrLike', repeats)
/** A user's posts by day; `createDate` is a month such as "2025-3". */
export const farmerCircleGroupingList = getMany<PostGroup, { createBy: string; createDate?: string; state?: number } & Paged>('system/nongyouCircle/farmerCircleGroupingList')
export const informationCollection = postText<{ informationNumber: string; createBy: string; type: FavouriteKind.post | `${FavouriteKind.news}` }>('information_collection/informationCollection/add', repeats)
export const informationLikes = post<unknown, { likeType: LikeKind; likeAssociation: string; createBy: string }>('informationlikes/informationLikes/add', repeats)
export const nongyouCircleAdd = postText<PostForm>('system/nongyouCircle/add')
export const nongyouCircleCommentAdd = post<unknown, NongyouCircleComment>('system/nongyouCircleComment/add')
export const nongyouCircleCommentDelete = delText<{ id: string }>('system/nongyouCircleComment/delete')
/** Removes an approval from the operators' list, but not the post. */
export const nongyouCircleDel = delText<{ id: string }>('system/reviewRecordNongyouCircle/delete')
export const nongyouCircleDelete = delText<{ id: string }>('system/nongyouCircle/delete')
export const nongyouCircleEdit = post<unknown, PostForm>('system/nongyouCircle/edit')
export const nongyouCircleList = get<PageResult<ApprovalRecord>, Partial<CircleFilter> & Paged>('system/reviewRecordNongyouCircle/list')
export const nongyouCircleManageCircleById = get<NongyouCircle, { id: string }>('system/nongyouCircle/selectNongyouCircleById')
export const nongyouCircleManageDel = delText<{ id: string }>('system/nongyouCircle/delete')
/** Hides a post, shows it again, or changes its content. */
export const nongyouCircleManageEdit = postText<{ id: string; state: PostState } | PostForm>('system/nongyouCircle/edit')
export const nongyouCircleManageList = get<PageResult<ManagedPost>, CircleFilter & Paged>('system/nongyouCircle/list')
export const nongyouCircleQueryList = getMany<NongyouCircle, { createBy: string } & Paged>('system/nongyouCircleComment/queryList')
export const nongyouCircleReApprove = post<unknown, PostForm>('system/nongyouCircle/reApprove')
export const nongyouCirclequeryById = get<ApprovalRecord, { id: string }>('system/reviewRecordNongyouCircle/queryById')
export const nongyouCirclequeryEdit = put<unknown, Pick<ApprovalRecord, 'id' | 'dataId' | 'approvalOpinion' | 'state'>>('system/reviewRecordNongyouCircle/edit')
export const selectNongyouCircleById = get<NongyouCircle, { id: string; userId?: string }>('system/nongyouCircle/selectNongyouCircleById')
