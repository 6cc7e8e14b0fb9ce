/*
 * Takes comments on articles through writing, replying, deleting, reporting and the closing of an
 * account. Most tests write with `say` to the second stored article, then read the result with
 * `comments` and `answers` to learn the ids that were given out. Reading uses a phone without a
 * user, while writing and deleting use the phones of particular people. The handling of a report
 * is put off, so its notice exists only after `runPendingTimers`.
 */
import { beforeEach, expect, it } from 'vitest'
import type { CommentForm, CommentReport, InformationComment } from '../../src/domain/news'
import { closeAccount } from '../core/closing'
import { phone, phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

type Ask = ReturnType<typeof phone>
/**
 * A function, because the data is reset before each test and the id has to come from the current
 * data.
 */
const newsId = () => db().news[1]!.id
const comments = (id = newsId()) => phone()('GET news_information/newsInformation/queryCommentInfo', { newsId: id }) as Promise<InformationComment[]>
const answers = (parentId: string, id = newsId()) =>
  phone()('GET news_information/newsInformation/queryCommentLikeSonInfo', { newsId: id, parentId }) as Promise<InformationComment[]>
// With a trailing space, as the app sends it
const say = (ask: Ask, commentContent: string, more: Partial<CommentForm> = {}) =>
  ask('POST informationcomments/informationComments/add%20', { informationNumber: newsId(), commentContent, reviewerLatitude: 35.23, reviewerLongitude: 115.5, ...more })
const remove = (ask: Ask, id: string) => ask('DELETE informationcomments/informationComments/delete', { id })

it('the demo data has comments on many articles, and most on the newest', async () => {
  const said = await Promise.all(db().news.map(one => comments(one.id)))
  expect(said.filter(one => one.length).length).toBeGreaterThan(db().news.length / 2)
  // The `!` relies on the newest article having a comment with exactly four replies; without one
  // the destructuring throws.
  const { id, countComment } = said[0]!.find(one => one.countComment === 4)!
  const talk = await answers(id, db().news[0]!.id)
  expect(talk).toHaveLength(countComment!)
  // Replies come oldest first, so sorting their times must change nothing.
  expect(talk.map(one => one.createTime)).toEqual(talk.map(one => one.createTime).sort())
})

it('a comment shows its author\'s name and province', async () => {
  const [farmer, neighbour] = [phoneOf('farmer'), phoneOf('neighbour')]
  // The text has spaces around it and the form names the expert as author. The handler must trim
  // the text and take the author from the logged-in user.
  await say(farmer, ' 今年墒情好 ', { createBy: people.expert.id })
  const [comment] = await comments()
  expect(comment).toMatchObject({ commentContent: '今年墒情好', realName: people.farmer.name, createBy: people.farmer.id, province: '山东省', countComment: 0 })

  // The order of these two replies matters. The handler accepts a `respondent` only if that person
  // has already replied under the comment. If the farmer's reply came first, it would be addressed
  // to the comment's author, who is the farmer.
  await say(neighbour, '我家也是', { parentId: comment!.id, respondent: people.farmer.id })
  await say(farmer, '那就好', { parentId: comment!.id, respondent: people.neighbour.id })
  expect(await answers(comment!.id)).toMatchObject([
    { commentContent: '我家也是', realName: people.neighbour.name, reviewee: people.farmer.name },
    { commentContent: '那就好', realName: people.farmer.name, reviewee: people.neighbour.name },
  ])
  // The replies raise the count of their comment but aren't listed beside it, so the comment is
  // still the first entry.
  expect((await comments())[0]).toMatchObject({ id: comment!.id, countComment: 2 })
})

it.each<[string, string, Partial<CommentForm>]>([
  ['请输入', '  ', {}],
  ['敏感词', '一起赌 博', {}],
  ['不存在', '好', { informationNumber: '1' }],
  ['已被删除', '好', { parentId: '1' }],
])('a comment is refused with "%s"', async (why, words, more) => {
  // Each case breaks one rule: blank text, a forbidden word split by a space, an unknown article,
  // an unknown parent. `more` is spread last in `say`, so it can replace the article.
  expect(await say(phoneOf('farmer'), words, more)).toContain(why)
})

it('the author can delete a comment with its replies, and the author of a comment also replies to it', async () => {
  const [farmer, neighbour, worker] = [phoneOf('farmer'), phoneOf('neighbour'), phoneOf('worker')]
  await say(farmer, '今年墒情好')
  // New comments are stored at the front, so the first one listed is the one just written. The
  // default only gives `id` a type for an empty list.
  const [{ id } = { id: '' }] = await comments()
  for (const words of ['我家也是', '收到']) await say(neighbour, words, { parentId: id })
  const [first, second] = await answers(id)

  // Neither of these two wrote the reply or the comment above it. In the next line the neighbour,
  // who wrote only replies, fails on the comment itself.
  for (const ask of [worker, phoneOf('operator')]) expect(await remove(ask, first!.id)).toContain('只能删除')
  expect(await remove(neighbour, id)).toContain('只能删除')
  // The farmer didn't write this reply, but wrote the comment above it, which is enough.
  await remove(farmer, first!.id)
  expect(await answers(id)).toMatchObject([{ id: second!.id }])
  await remove(farmer, id)
  expect(await answers(id)).toEqual([])
  // An empty list of answers shows only that nothing is found under that parent, so the store
  // itself is searched for both ids.
  expect(db().newsComments.some(one => [id, second!.id].includes(one.id))).toBe(false)
})

it('closing an account deletes its comments', async () => {
  await say(phoneOf('farmer'), '今年墒情好')
  const [{ id } = { id: '' }] = await comments()
  await say(phoneOf('neighbour'), '我家也是', { parentId: id })
  closeAccount(db().users.find(one => one.id === people.farmer.id)!)
  // The neighbour's reply has to go too, although that account stays open: a reply is reached
  // through its comment.
  expect(db().newsComments.filter(one => one.createBy === people.farmer.id || one.parentId === id)).toEqual([])
})

it('a report is handled, and its sender gets a notice of the outcome', async () => {
  const farmer = phoneOf('farmer')
  const { reportReason } = await farmer('GET userCommentReporting/dictionaryValues')
  const { id: commentId, commentContent, createBy } = db().newsComments.find(one => one.createBy !== people.farmer.id)!
  const report = (more: Partial<CommentReport>) =>
    farmer('POST userCommentReporting/add', { commentId, createBy, contactInformation: '', fileAddress: '', particulars: '', ...more })
  const { value: reason, text } = reportReason[1]
  expect(await report({ reason: '99' })).toContain('请选择')
  // Five paths, one more than the handler accepts.
  expect(await report({ reason, fileAddress: '/1,/2,/3,/4,/5' })).toContain('最多')
  await report({ reason, particulars: '骗人' })
  // A report without a reason is accepted, since the handler checks only a reason that is given.
  // So two reports are handled, and the two refused above leave no notice.
  await report({ reason: '' })
  runPendingTimers()
  const notices = db().notices.filter(one => one.owner === people.farmer.id && one.title === '举报处理结果')
  expect(notices).toHaveLength(2)
  // New notices stand at the front, so the last of the two belongs to the first report, the one
  // with a reason.
  const told = notices.at(-1)!
  expect(JSON.parse(told.content)).toMatchObject({ 举报内容: commentContent })
  const sent = await farmer('GET notice/notificationMessage/queryByIdAndType', { id: told.dataId, type: told.orderType })
  expect(sent).toMatchObject({ reason, particulars: '骗人' })
  expect(await farmer('GET sys/common/getDictValueByCodeAndText', { code: 'comment_report_reason', codeText: sent.reason })).toBe(text)
})
