/*
 * Lists, stores, deletes and reports comments on articles. Comments and replies share the array
 * `db.newsComments`, newest first, because writing puts new entries at the front. An empty
 * `parentId` marks a comment on the article itself; a reply has the id of its comment, and writing
 * allows no deeper level. Entries store people as ids, which `toComment` turns into names on each
 * request.
 */
import type { InformationComment } from '../../src/domain/news'
import { ReportKind } from '../../src/domain/report'
import { on, onPublic, refuse } from '../core/on'
import { newId, stamp, type Database } from '../core/database'
import { checkWords } from '../rules/forbiddenWords'
import { removeNewsComment } from '../rules/newsComments'
import { handleReport } from '../rules/reports'
import { districtAt, provinceOf } from '../seed/areas'
import type { StoredNewsComment } from '../seed/newsComments'

const commentOf = (db: Database, id: unknown) => db.newsComments.find(one => one.id === id)

/**
 * Since names and the count are looked up on each request, nothing has to be updated when a user
 * or a reply changes. A writer who can't be found gets an empty name, and a comment that answers
 * nobody has no `reviewee`.
 */
function toComment(db: Database, comment: StoredNewsComment): InformationComment {
  const personOf = (id: string) => db.users.find(one => one.id === id)
  const writer = personOf(comment.createBy)
  return {
    ...comment,
    realName: writer?.realname ?? '',
    avatar: writer?.avatar,
    reviewee: personOf(comment.respondent)?.realname,
    countComment: db.newsComments.filter(one => one.parentId === comment.id).length,
  }
}

/**
 * `filter` and `map` make a new array, so a caller may reverse the result without touching the
 * stored order.
 */
const repliesTo = (db: Database, newsId: unknown, parentId: unknown) =>
  db.newsComments.filter(one => one.informationNumber === newsId && one.parentId === parentId).map(one => toComment(db, one))

onPublic('GET news_information/newsInformation/queryCommentInfo', ({ data, db }) => repliesTo(db, data.newsId, ''))
// Replies come oldest first
onPublic('GET news_information/newsInformation/queryCommentLikeSonInfo', ({ data, db }) => repliesTo(db, data.newsId, data.parentId).reverse())

on('POST informationcomments/informationComments/add%20', ({ data, user, db }) => {
  const commentContent = String(data.commentContent ?? '').trim()
  checkWords(commentContent)
  const article = db.news.find(one => one.id === data.informationNumber) ?? refuse('这篇文章已不存在')
  // The parent must belong to the same article and be no reply itself. Whoever answers a reply
  // therefore sends the id of the comment at the top and names the person in `respondent`.
  const parent = db.newsComments.find(one => one.id === data.parentId && one.informationNumber === article.id && !one.parentId)
  if (data.parentId && !parent) refuse('这条评论已被删除')
  // A `respondent` counts only if that person has replied under the same comment. Say A wrote the
  // comment and B replied: a form that names B keeps B, one that names a stranger is addressed to
  // A.
  const hasReplied = db.newsComments.some(one => one.parentId === parent?.id && one.createBy === data.respondent)
  // Longitude goes first. If no district is found, the comment is stored with an empty province.
  const district = districtAt([Number(data.reviewerLongitude), Number(data.reviewerLatitude)])
  db.newsComments.unshift({
    id: newId(),
    informationNumber: article.id,
    commentContent,
    createBy: user.id,
    createTime: stamp(),
    province: district ? provinceOf(district).name : '',
    parentId: parent?.id ?? '',
    respondent: (hasReplied ? data.respondent : parent?.createBy) ?? '',
  })
})

on('DELETE informationcomments/informationComments/delete', ({ data, user, db }) => {
  const comment = commentOf(db, data.id)
  // Deleting a comment that is already gone ends quietly, so a repeated request is no error.
  if (!comment) return
  // For a comment on the article itself there is no parent, so the second entry is undefined and
  // matches no user.
  if (![comment.createBy, commentOf(db, comment.parentId)?.createBy].includes(user.id)) refuse('只能删除自己的评论和别人对它的回复')
  removeNewsComment(db, comment.id)
})

onPublic('GET userCommentReporting/dictionaryValues', ({ db }) => ({ reportReason: db.dictionaries.comment_report_reason }))

// Visitors can report comments too
onPublic('POST userCommentReporting/add', ({ data, user, db }) => {
  const { reason = '', particulars = '', fileAddress = '', contactInformation = '' } = data
  const comment = commentOf(db, data.commentId) ?? refuse('这条评论已被删除')
  if (reason && !db.dictionaries.comment_report_reason!.some(one => one.value === reason)) refuse('请选择举报原因')
  // Spreading counts code points, so an emoji made of two UTF-16 units counts once, not twice as
  // with `length`.
  if ([...particulars].length > 200) refuse('举报描述过长，请精简后再提交')
  // Splitting an empty text gives one empty part, so a report without pictures has length 1 and
  // passes. Four paths pass as well, five don't.
  if (fileAddress.split(',').length > 4) refuse('最多上传4张图片')
  const report = { id: newId(), orderId: comment.id, reason, particulars, fileAddress, contactInformation, createBy: user?.id ?? '', createTime: stamp() }
  db.reports.unshift(report)
  // The text of the comment is handed over now, and the notice to the sender quotes it.
  handleReport(report, ReportKind.newsComment, comment.commentContent)
})
