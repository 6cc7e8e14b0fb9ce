import { beforeEach, expect, it } from 'vitest'
import { type ManagedPost, type NongyouCircle, PostState, type ApprovalRecord, ApprovalState } from '../../src/domain/circle'
import type { ToDoMessage } from '../../src/domain/statistics'
import { phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'
import { people, type Person } from '../seed/users'

beforeEach(resetDatabase)

const [approvals, posts] = ['system/reviewRecordNongyouCircle', 'system/nongyouCircle']
const records = async <T>(path: string, asked: object = {}) =>
  (await phoneOf('operator')(`GET ${path}/list`, { pageNo: 1, pageSize: 500, ...asked }) as { records: T[] }).records
const decide = (id: string, state: number, approvalOpinion = '') => phoneOf('operator')(`PUT ${approvals}/edit`, { id, state, approvalOpinion })
const feedOf = (who: Person) => phoneOf(who)(`GET ${posts}Comment/queryList`, { pageNo: 1, pageSize: 500 }) as Promise<NongyouCircle[]>
const write = (content: string) => phoneOf('farmer')(`POST ${posts}/add`, { content, images: '/mag/a.jpg' })
const toDos = async () => (await phoneOf('operator')('GET sys/sysToDoMessage/list', { pageNo: 1, pageSize: 10 }) as { records: ToDoMessage[] }).records

it('a post is rejected with a reason, corrected, submitted again and accepted; operators are informed each time', async () => {
  await write('麦子出苗了')
  const [first] = await records<ApprovalRecord>(approvals)
  expect(first).toMatchObject({ content: '麦子出苗了', state: ApprovalState.waiting, realname: people.farmer.name, phone: people.farmer.phone, approvalTime: '' })
  expect((await toDos())[0]).toMatchObject({ type_dictText: '审核', state_dictText: '待审核', content: '赵春生：麦子出苗了' })

  expect(await decide(first!.id, ApprovalState.rejected)).toContain('请输入审批意见')
  expect(await decide(first!.id, ApprovalState.waiting, '再看看')).toContain('请选择')
  await decide(first!.id, ApprovalState.rejected, '图片看不清')
  const [post] = await feedOf('farmer')
  expect(post).toMatchObject({ state: PostState.rejected, reviewComments: '图片看不清' })
  expect((await toDos())[0]).toMatchObject({ state_dictText: '已拒绝' })

  await phoneOf('farmer')(`POST ${posts}/reApprove`, { id: post!.id, content: '麦子出苗了，换了照片', state: PostState.visible })
  const [second] = await records<ApprovalRecord>(approvals)
  expect(second).toMatchObject({ dataId: post!.id, state: ApprovalState.waiting, content: '麦子出苗了，换了照片' })
  // Only the latest decision changes the post
  await decide(first!.id, ApprovalState.passed)
  expect((await feedOf('neighbour'))[0]!.id).not.toBe(post!.id)
  await decide(second!.id, ApprovalState.passed)
  expect((await feedOf('neighbour'))[0]).toMatchObject({ id: post!.id, reviewComments: '', releaseTime: expect.stringMatching(/^20/) })
  expect((await records<ApprovalRecord>(approvals))[0]).toMatchObject({ approverName: people.operator.name, approvalTime: expect.stringMatching(/^20/) })
  // The server doesn't decide again after the operator
  runPendingTimers()
  expect((await records<ApprovalRecord>(approvals))[0]!.approverName).toBe(people.operator.name)
})

it('a post that was taken down is hidden until it is published again, and keeps its author when an operator edits it', async () => {
  const ask = phoneOf('operator')
  const post = (await feedOf('neighbour')).find(one => one.createBy !== people.neighbour.id)
  const isOut = async () => (await feedOf('neighbour')).some(one => one.id === post!.id)
  expect(await ask(`POST ${posts}/edit`, { id: post!.id, state: PostState.takenDown })).toBe('下架成功')
  expect(await isOut()).toBe(false)
  // Changing an old approval doesn't publish the post again
  const approval = (await records<ApprovalRecord>(approvals, { dataId: post!.id }))[0]!
  await decide(approval.id, ApprovalState.passed, '内容没有问题')
  expect(await isOut()).toBe(false)
  expect(await ask(`POST ${posts}/edit`, { id: post!.id, state: PostState.visible })).toBe('上架成功')
  expect(await isOut()).toBe(true)

  await ask(`POST ${posts}/edit`, { id: post!.id, content: '改过的字', createBy: people.operator.id, state: PostState.inReview })
  expect((await feedOf('neighbour')).find(one => one.id === post!.id)).toMatchObject({ content: '改过的字', createBy: post!.createBy, state: PostState.visible })
  const waiting = (await records<ManagedPost>(posts, { state: PostState.inReview }))[0]!
  expect(await ask(`POST ${posts}/edit`, { id: waiting.id, state: PostState.visible })).toContain('审核通过')
})

it('the lists can be filtered', async () => {
  const all = await records<ApprovalRecord>(approvals)
  const [some] = all.filter(one => one.state === ApprovalState.passed)
  const minute = some!.createTime.slice(0, 16)
  for (const [asked, fits] of [
    [{ state: 3 }, (one: ApprovalRecord) => one.state === 3],
    [{ phone: some!.phone }, (one: ApprovalRecord) => one.phone === some!.phone],
    [{ createBy: some!.createBy, content: some!.content.slice(2, 6) }, (one: ApprovalRecord) => one.id === some!.id],
    [{ createTimeBegin: minute, createTimeEnd: minute }, (one: ApprovalRecord) => one.createTime.startsWith(minute)],
    [{ dataId: 'none', content: '' }, () => false],
  ] as const) expect(await records<ApprovalRecord>(approvals, asked)).toEqual(all.filter(fits))
})

it('waiting posts are counted, and disappear with their post', async () => {
  const count = async () => ((await phoneOf('operator')(`GET ${approvals}/list`, { state: ApprovalState.waiting, pageSize: 1 })) as { total: number }).total
  const before = await count()
  expect(before).toBeGreaterThan(0)
  await write('发完就删')
  expect(await count()).toBe(before + 1)
  const [waiting] = await records<ApprovalRecord>(approvals)
  expect(await phoneOf('operator')(`DELETE ${approvals}/delete`, { id: waiting!.id })).toContain('还没有审核')
  await phoneOf('farmer')(`DELETE ${posts}/delete`, { id: waiting!.dataId })
  expect(await count()).toBe(before)
  const decided = (await records<ApprovalRecord>(approvals)).find(one => one.state === ApprovalState.passed)!
  expect(await phoneOf('operator')(`DELETE ${approvals}/delete`, { id: decided.id })).toBe('删除成功')
  expect(db().posts.some(one => one.id === decided.dataId)).toBe(true)
})

it('all operations on approvals are refused for everybody but operators', async () => {
  const [{ id }] = await records<ApprovalRecord>(approvals, { state: 1 }) as [ApprovalRecord]
  for (const [key, data] of [
    [`GET ${approvals}/list`], [`GET ${approvals}/queryById`, { id }], [`PUT ${approvals}/edit`, { id, state: 2 }],
    [`DELETE ${approvals}/delete`, { id }], [`GET ${posts}/list`], ['GET sys/sysToDoMessage/list'],
  ] as const) expect(await phoneOf('farmer')(key, data)).toContain('没有权限')
})
