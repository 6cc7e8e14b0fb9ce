/*
 * Types the requests for circle posts, their comments and the approval records kept about them. A
 * post is added, edited or sent to reApprove with forms built from PostForm, while approval
 * records are listed, read and edited under their own paths.
 */
import type { ApprovalRecord, CircleFilter, ManagedPost, NongyouCircle, NongyouCircleComment, PostForm, PostGroup, PostState } from '../circle'

declare module '../operation' {
  // Editing a post takes either a bare `{ id, state }` change or a whole PostForm; adding one
  // leaves out id and createBy. Paged requests answer in two ways: both `list` entries give a
  // PageResult, but farmerCircleGroupingList and queryList give plain arrays. Posts from queryList
  // come without userList, so code that needs it has to read the post in another way.
  interface Operations {
    'GET system/nongyouCircle/farmerCircleGroupingList': { takes: { createBy: string; createDate?: string; state?: number } & PageAsked; answers: PostGroup[] }
    'POST system/nongyouCircle/add': { takes: Omit<PostForm, 'id' | 'createBy'>; answers: string }
    'POST system/nongyouCircleComment/add': { takes: Omit<NongyouCircleComment, 'createTime'> }
    'DELETE system/nongyouCircleComment/delete': { takes: { id: string }; answers: string }
    'DELETE system/reviewRecordNongyouCircle/delete': { takes: { id: string }; answers: string }
    'DELETE system/nongyouCircle/delete': { takes: { id: string }; answers: string }
    'POST system/nongyouCircle/edit': { takes: { id: string; state: PostState } | PostForm; answers: string }
    'GET system/reviewRecordNongyouCircle/list': { takes: Partial<CircleFilter> & PageAsked; answers: PageResult<ApprovalRecord> }
    'GET system/nongyouCircle/selectNongyouCircleById': { takes: { id: string; userId?: string }; answers: NongyouCircle }
    'GET system/nongyouCircle/list': { takes: CircleFilter & PageAsked; answers: PageResult<ManagedPost> }
    'GET system/nongyouCircleComment/queryList': { takes: { createBy: string } & PageAsked; answers: Omit<NongyouCircle, 'userList'>[] }
    'POST system/nongyouCircle/reApprove': { takes: PostForm }
    'GET system/reviewRecordNongyouCircle/queryById': { takes: { id: string }; answers: ApprovalRecord }
    'PUT system/reviewRecordNongyouCircle/edit': { takes: Pick<ApprovalRecord, 'id' | 'dataId' | 'approvalOpinion' | 'state'> }
  }
}
