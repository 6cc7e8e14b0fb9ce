/*
 * Plays authors, neighbours, visitors and operators through their phones, and checks what each may
 * see and change. Reviews and reports are dealt with in pending timers, so tests look at a post
 * before and after `runPendingTimers`. A new post stands first in its author's feed, which is how
 * a test gets hold of its id.
 */
import { beforeEach, expect, it } from 'vitest'
import { type NongyouCircle, type NongyouCircleComment, type PostGroup, PostState } from '../../src/domain/circle'
import { phone, phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

type Ask = ReturnType<typeof phone>
const feed = (ask: Ask, pageNo = 1, pageSize = 100) =>
  ask('GET system/nongyouCircleComment/queryList', { pageNo, pageSize }) as Promise<NongyouCircle[]>
const seen = (ask: Ask, id: string) => ask('GET system/nongyouCircle/selectNongyouCircleById', { id })
/**
 * Claims to be visible already, and the server has to put the post into review all the same.
 */
const write = (ask: Ask, content: string) => ask('POST system/nongyouCircle/add', { content, images: '/mag/a.jpg', state: PostState.visible })

it('the demo data has several pages of posts, newest first', async () => {
  const all = await feed(phoneOf('neighbour'))
  expect(all.length).toBeGreaterThan(50)
  expect(new Set(all.map(one => one.createBy)).size).toBeGreaterThan(20)
  const times = all.map(one => one.createTime)
  expect(times).toEqual([...times].sort().reverse())
  // Sorts posts into those with a video and those with 0 to 9 pictures. The demo data must have at
  // least one of each kind, so that every layout can be seen.
  expect(new Set(all.map(one => (one.videos ? 'video' : one.images ? one.images.split(',').length : 0)))).toEqual(new Set(['video', 0, 1, 2, 3, 4, 5, 6, 7, 8, 9]))
  expect(all.filter(one => one.number > 5).length).toBeGreaterThan(5)
  // Page 2 with 10 posts a page has to be the posts at positions 10 to 19 of the full list.
  expect((await feed(phoneOf('neighbour'), 2, 10)).map(one => one.id)).toEqual(all.slice(10, 20).map(one => one.id))
  expect(await feed(phoneOf('neighbour'), 99, 10)).toEqual([])
})

it('only the author sees a post until it is approved', async () => {
  const [author, other, visitor] = [phoneOf('farmer'), phoneOf('neighbour'), phone()]
  await write(author, '麦子出苗了')
  const [post] = await feed(author)
  expect(post).toMatchObject({ content: '麦子出苗了', state: PostState.inReview, realName: people.farmer.name })
  expect((await feed(other)).some(one => one.id === post!.id)).toBe(false)
  // Others get the same answer as for a deleted post, so it doesn't tell them that one is waiting
  // for review.
  expect([await seen(other, post!.id), await seen(visitor, post!.id)]).toEqual([expect.stringContaining('已被删除'), expect.stringContaining('已被删除')])
  expect(await seen(phoneOf('operator'), post!.id)).toMatchObject({ id: post!.id })

  await other('POST report/userReporting/add', { reportContent: '', reason: '存在垃圾广告信息', orderId: post!.id, type: 6 })
  // Runs the review of the post and the handling of the report together.
  runPendingTimers()
  // The notice about a report doesn't quote a post that the reporter can't see
  expect(db().notices.filter(one => one.owner === people.neighbour.id).map(one => one.content).join()).not.toContain('麦子出苗了')
  expect((await feed(other))[0]).toMatchObject({ id: post!.id, state: PostState.visible, releaseTime: expect.stringMatching(/^20/) })
  expect(await seen(visitor, post!.id)).toMatchObject({ content: '麦子出苗了' })
  const change = { id: post!.id, content: '换个内容' }
  // Once approved, even the author can't change the text, as it would then differ from what was
  // reviewed.
  expect(await author('POST system/nongyouCircle/edit', change)).toContain('审核失败')
  expect(await other('DELETE system/nongyouCircle/delete', { id: post!.id })).toContain('只能')
})

it('an advertisement is rejected, and can be corrected and submitted again', async () => {
  const ask = phoneOf('farmer')
  await write(ask, '自家大米批发价')
  runPendingTimers()
  const [post] = await feed(ask)
  expect(post).toMatchObject({ state: PostState.rejected, reviewComments: '内容含有广告信息' })
  // Stores the new text, but the requested state is ignored. Only `reApprove` below sends the post
  // into a new review.
  await ask('POST system/nongyouCircle/edit', { id: post!.id, content: '自家大米', state: PostState.visible })
  expect((await feed(ask))[0]).toMatchObject({ state: PostState.rejected, content: '自家大米' })
  await ask('POST system/nongyouCircle/reApprove', { id: post!.id, content: '自家大米熟了', state: PostState.inReview })
  runPendingTimers()
  expect((await feed(phoneOf('neighbour')))[0]).toMatchObject({ id: post!.id, content: '自家大米熟了', state: PostState.visible })
})

it('a reported advertisement is hidden from others if it is a post, and deleted if it is a comment', async () => {
  const [author, other] = [phoneOf('shopkeeper'), phoneOf('neighbour')]
  // Comes from the demo data, where this advertisement is visible to others until it's reported.
  const bad = (await feed(other)).find(one => one.content.includes('加微信'))!
  await other('POST report/userReporting/add', { reportContent: '', reason: '存在垃圾广告信息', orderId: bad.id, type: 6 })
  const [fine] = (await feed(other)).filter(one => one.commentList.length)
  await author('POST system/nongyouCircleComment/add', { id: 'ad-1', articleId: fine!.id, comment: '要化肥加微信' })
  // Reports the advertising comment as well as the harmless post that it stands under, both for
  // the same reason. The type has to fit: 6 for the post, 7 for the comment.
  for (const orderId of ['ad-1', fine!.id]) {
    await other('POST report/userReporting/add', { reportContent: '广告', reason: '', orderId, type: orderId === fine!.id ? 6 : 7 })
  }
  runPendingTimers()
  expect((await feed(other)).some(one => one.id === bad.id)).toBe(false)
  expect((await feed(author)).find(one => one.id === bad.id)).toMatchObject({ state: PostState.takenDown })
  // The harmless post is still there despite the report, and its comments are the same as before
  // the advertisement was added.
  expect(await seen(other, fine!.id)).toMatchObject({ commentList: fine!.commentList })
})

it('a comment shows its author, and only the author can delete it', async () => {
  const [farmer, neighbour] = [phoneOf('farmer'), phoneOf('neighbour')]
  const [post] = await feed(farmer)
  // Every comment claims to be written by somebody else, and the names expected below show that
  // the claim is ignored.
  const say = (ask: Ask, comment: Partial<NongyouCircleComment>) =>
    ask('POST system/nongyouCircleComment/add', { articleId: post!.id, replyId: '', commentator: '别人', ...comment })
  // Cuts off the comments that the post had at the start. New ones are added at the end, so
  // exactly those of this test remain.
  const comments = async () => ((await seen(farmer, post!.id)) as NongyouCircle).commentList.slice(post!.commentList.length)

  await say(neighbour, { id: 'a-1', comment: '长势真好' })
  await say(farmer, { id: 'a-3', comment: '谢谢', replyId: 'a-1' })
  // The id is taken, so the comment is refused, and the list below still has the first text.
  expect(await say(farmer, { id: 'a-1', comment: '换掉' })).toContain('失败')
  expect(await say(farmer, { id: 'a-4', comment: '' })).toContain('请输入')
  expect(await say(farmer, { id: 'a-5', comment: '一起赌博' })).toContain('敏感词')
  expect(await comments()).toMatchObject([
    { id: 'a-1', commentator: people.neighbour.name, replyPersonId: people.neighbour.id, replyPerson: '' },
    { id: 'a-3', commentator: people.farmer.name, replyPerson: people.neighbour.name },
  ])
  expect(await farmer('DELETE system/nongyouCircleComment/delete', { id: 'a-1' })).toContain('只能')
  await neighbour('DELETE system/nongyouCircleComment/delete', { id: 'a-1' })
  // The reply stays when the comment that it answers is deleted.
  expect((await comments()).map(one => one.id)).toEqual(['a-3'])
})

it('a comment can\'t take the id of a post, so the post keeps its likes', async () => {
  const ask = phoneOf('neighbour')
  const post = (await feed(ask)).find(one => one.number > 5)!
  // Posts and comments share one list of likes, told apart by id alone. With the post's id, a
  // comment could take the post's likes along when it's deleted.
  expect(await ask('POST system/nongyouCircleComment/add', { id: post.id, articleId: post.id, replyId: '', comment: '好' })).toContain('失败')
  // Finds no comment with this id, so it must change nothing.
  await ask('DELETE system/nongyouCircleComment/delete', { id: post.id })
  expect(await seen(ask, post.id)).toMatchObject({ number: post.number })
})

it('a user\'s posts are grouped by day and can be filtered by month', async () => {
  const ask = phoneOf('farmer')
  const groups = async (data: object) =>
    (await ask('GET system/nongyouCircle/farmerCircleGroupingList', { createBy: people.farmer.id, pageNo: 1, pageSize: 50, ...data }) as { records: PostGroup[] }).records
  const all = await groups({ createDate: '' })
  // Days run from the newest to the oldest, so the last group is from the earliest year.
  expect(all.at(-1)!.createTime).toMatch(/^2024/)
  expect(all.some(one => one.nongyouCircleList.length > 1)).toBe(true)
  // The month is sent without a leading zero and still has to find `2025-03`.
  expect((await groups({ createDate: '2025-3' })).map(one => one.createTime)).toEqual(['2025-03-18', '2025-03-02'])
  expect((await groups({ createBy: people.shopkeeper.id, state: 2 })).length).toBeGreaterThan(0)
})

it('closing an account deletes its posts, comments and likes', async () => {
  const [leaver, other] = [phoneOf('newcomer'), phoneOf('neighbour')]
  const [post] = await feed(other)
  await write(leaver, '我也来发一条')
  await leaver('POST system/nongyouCircleComment/add', { id: 'b-1', articleId: post!.id, comment: '走啦' })
  await leaver('GET sys/user/LogicalLogout')
  expect(db().users.some(one => one.id === people.newcomer.id)).toBe(false)
  const names = db().users.map(one => one.realname)
  // One list of the authors of all posts, comments and likes, so a leftover of any kind makes the
  // test fail.
  const all = [...db().posts, ...db().postComments, ...db().likes].map(one => one.createBy)
  expect(all).not.toContain(people.newcomer.id)
  // A post whose author is gone would have an empty name, which is no user's name.
  expect((await feed(other)).every(one => names.includes(one.realName))).toBe(true)
})
