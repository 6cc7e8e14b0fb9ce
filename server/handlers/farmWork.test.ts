import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { CaseState } from '../../src/domain/afterSales'
import { addedAnswer, bankIsSettling, EnrolmentState } from '../../src/domain/enrolment'
import { payOf, WorkState } from '../../src/domain/farmWork'
import { payFor, phone, phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'
import { balanceOf } from '../rules/ledger'
import { settlingOrder } from '../seed/enrolments'
import { people } from '../seed/users'

const { signedUp, invited, accepted, paid, working, finished, confirmed, cancelled, afterSales, closed } = EnrolmentState
const { published, rejected } = WorkState
const works = 'nmhzfarmwork/zidiFarmWork'
const orders = 'nmhzorderevaluation/zidiOrderEvaluation'

let farmer: ReturnType<typeof phone>
let worker: ReturnType<typeof phone>
beforeEach(() => {
  resetDatabase()
  farmer = phoneOf('farmer')
  worker = phoneOf('worker')
})
afterEach(() => void vi.useRealTimers())

/** The worker's enrolment on a farm work of the farmer. */
const orderIn = (state: EnrolmentState) =>
  db().enrolments.find(one => one.workingCondition === state && one.createBy === people.farmer.id && one.workerNumber === people.worker.id)!
const edit = (ask: typeof farmer, id: string, workingCondition: unknown) => ask(`POST ${orders}/edit`, { id, workingCondition })
const post = (ask: typeof farmer, data: object) => ask(`POST ${works}/add`, { workTitle: '找人干活', workDetails: '', ...data })
const enrol = (ask: typeof farmer, farmWorkNumber: string, more: object = {}) =>
  ask(`POST ${orders}/add`, { farmWorkNumber, workingCondition: signedUp, workerLatitude: '', workerLongitude: '', chineseAddress: '', ...more })
const invite = (workerNumber: string, farmWorkNumber: string) => enrol(farmer, farmWorkNumber, { workingCondition: invited, workerNumber })

/** A published farm work of the farmer on a day without other work. */
async function open(data: object = {}) {
  await post(farmer, { workQuotation: '150', workloadMu: '3', startTime: '2099-05-01 07:00:00', ...data })
  runPendingTimers()
  return db().works[0]!
}

describe('a new farm work', () => {
  it.each([
    ['找5个人收玉米', '每人每天150元，干三天', { peopleNumber: '5', workQuotation: '150', workloadUnit: 1, workloadMu: '3' }],
    ['找无人机打农药', '小麦地30亩，8元一亩', { peopleNumber: '', workQuotation: '8', workloadUnit: 2, workloadMu: '30', industryProfession: '0002' }],
    ['棚里缺人手', '工钱120一天', { workQuotation: '120', workloadUnit: 1, workloadMu: '1' }],
    ['找人看看我的地', '来了再说', { workQuotation: '', workloadMu: '', workloadUnit: '', provideMeals: 0, endTime: undefined }],
    ['找5个人收玉米', '30亩地，每亩90元，有车接送', { peopleNumber: '5', workloadMu: '6', workQuotation: '90', provideTransportation: '3' }],
  ])('with only a title and description gets its terms from the text: %s, %s', async (workTitle, workDetails, terms) => {
    expect(await post(farmer, { workTitle, workDetails, workplacePhoto: '/a.jpg,/b.mp4' })).toBe(addedAnswer)
    expect(db().works[0]).toMatchObject({ ...terms, workTitle, workplacePhoto: '/a.jpg,/b.mp4', contactPhone: '' })
  })

  it.each([
    ['后天早上六点到地头，一天150元，干两天，管午饭', '2026-03-07', '2026-03-08', 1],
    ['明天下午两点半到六点，一天100元，不管饭', '2026-03-06 14:30:00', '2026-03-06 18:00:00', 0],
    ['十二号，每亩60元，提供一顿饭', '2026-03-12', undefined, 1],
    ['下周三开始，每天120元，干三天', '', undefined, 0],
    ['活有一点累，一天200元', '', undefined, 0],
  ])('gets day, hour and meals from the text, counted from the day of writing: %s', async (workDetails, startTime, endTime, provideMeals) => {
    // A Thursday
    vi.useFakeTimers({ now: new Date('2026-03-05T10:00:00+08:00'), toFake: ['Date'] })
    await post(farmer, { workTitle: '找3个人掰玉米', workDetails })
    const [work] = db().works
    expect(work).toMatchObject({ startTime, endTime, provideMeals })
    vi.setSystemTime(new Date('2026-03-06T09:00:00+08:00'))
    await phoneOf('operator')(`POST ${works}/edit`, { id: work!.id, farmState: published })
    expect(work).toMatchObject({ startTime, endTime, provideMeals })
  })

  it('appears at the top of the lists after its approval', async () => {
    expect(await post(farmer, { workTitle: '找人剪枝', chineseAddress: '山东省菏泽市牡丹区沙土镇孙庄村', mapLongitude: 1, mapLatitude: 2 })).toBe(addedAnswer)
    const list = () => phone()(`POST ${works}/queryWorkListApp`, { type: 2 })
    expect((await list())[0].workTitle).not.toBe('找人剪枝')
    runPendingTimers()
    const [first] = await list()
    expect(first).toMatchObject({ workTitle: '找人剪枝', mapLongitude: 115.56 })
  })

  it('is refused with an invalid price, but may have none', async () => {
    const ask = (workQuotation: string) => post(farmer, { workTitle: '找人剪枝', workloadMu: '3', workQuotation })
    expect([await ask('90.555'), await ask('-1'), await ask('0')]).toEqual([...Array(2).fill('refused: 价格应大于0元，最多两位小数'), addedAnswer])
  })

  it('doesn\'t take an invalid price from its text', async () => {
    await post(farmer, { workTitle: '找3个人剪枝', workDetails: `一天${'万'.repeat(12)}元` })
    expect(Number(db().works[0]!.workQuotation)).toBeLessThan(1e8)
    expect(await post(farmer, { workTitle: '找人剪枝', workQuotation: '99999999', workloadMu: '99999999' })).toBe(addedAnswer)
    expect(await worker('POST nmhzorderevaluation/zidiOrderEvaluation/add', { farmWorkNumber: db().works[0]!.id })).toMatch('没有写工钱')
  })

  it('can be cancelled until somebody signs up, and deleted until somebody is paid', async () => {
    const taken = orderIn(signedUp)
    const cancel = (ask: typeof farmer, id: string) => ask(`POST ${works}/edit`, { id, farmState: WorkState.cancelled })
    const remove = (id: string) => farmer(`DELETE ${works}/tombstoneById`, { id })
    expect(await cancel(farmer, taken.farmWorkNumber)).toBe('refused: 已经有人报名，不能取消发布')
    expect(await cancel(worker, taken.farmWorkNumber)).toBe('refused: 没有找到这条农活')
    expect(await farmer(`POST ${works}/edit`, { id: taken.farmWorkNumber, farmState: WorkState.ended })).toMatch('refused')
    for (const state of [paid, working, finished, afterSales]) expect(await remove(orderIn(state).farmWorkNumber)).toMatch('refused: 还有人在干')

    expect(await remove(taken.farmWorkNumber)).toBe('删除成功!')
    expect(taken.workingCondition).toBe(cancelled)
    const read = (ask: typeof farmer) => ask(`POST ${works}/queryById`, { associationNumber: taken.farmWorkNumber })
    expect(await read(worker)).toMatchObject({ workTitle: expect.any(String), isPublisher: 2, isSignUp: 1 })
    expect(await read(phoneOf('driver'))).toBe('refused: 这条农活已经删除了')
    expect((await farmer(`GET ${works}/queryMyFarmWorkList`)).map((one: any) => one.workId)).not.toContain(taken.farmWorkNumber)
  })

  it('ends after its last day together with unpaid enrolments', () => {
    const [waiting, underWay, done] = [orderIn(accepted), orderIn(working), orderIn(confirmed)]
    vi.useFakeTimers({ now: Date.now() + 40 * 86_400_000, toFake: ['Date'] })
    expect(db().works.find(one => one.id === waiting.farmWorkNumber)!.farmState).toBe(WorkState.ended)
    expect([waiting, underWay, done].map(one => one.workingCondition)).toEqual([cancelled, working, closed])
  })

  it.each([
    ...['正月十六开始', '下个月15号', '15日开始', '本月下旬', '腊月初八', '过了年就干', '下下周', '5号、6号', '过完中秋', '半个月后', '月底收完'].map(when => [when, published]),
    ...['明天或者后天', '这两天', '越快越好'].map(when => [when, WorkState.ended]),
  ])('without a clear day ("%s") is in state %i after more than a week', async (when, state) => {
    vi.useFakeTimers({ now: new Date('2026-12-02T10:00:00+08:00'), toFake: ['Date'] })
    await post(farmer, { workTitle: '找3个人剪枝', workDetails: `${when}，一天150` })
    runPendingTimers()
    const { id } = db().works[0]!
    await enrol(worker, id)
    vi.setSystemTime(new Date('2026-12-20T10:00:00+08:00'))
    expect(db().works.find(one => one.id === id)!.farmState).toBe(state)
    expect(db().enrolments[0]!.workingCondition).toBe(state === published ? signedUp : cancelled)
  })

  it('takes no sign-ups after its last hour, and cancels the unpaid ones at midnight', async () => {
    vi.useFakeTimers({ now: new Date('2026-03-05T10:00:00+08:00'), toFake: ['Date'] })
    await post(farmer, { workTitle: '今天找3个人卸化肥', workDetails: '上午8点到12点，一天200元' })
    runPendingTimers()
    const { id } = db().works[0]!
    for (const ask of [worker, phoneOf('driver')]) expect(await enrol(ask, id)).toBe(addedAnswer)
    const [unpaid, agreed] = db().enrolments

    vi.setSystemTime(new Date('2026-03-05T12:10:00+08:00'))
    expect(await enrol(phoneOf('neighbour'), id)).toBe('refused: 这条农活已经结束了')
    vi.setSystemTime(new Date('2026-03-05T23:59:00+08:00'))
    await payFor(farmer, 'work', agreed!.id, 200)
    expect([unpaid, agreed].map(one => one!.workingCondition)).toEqual([signedUp, paid])
    vi.setSystemTime(new Date('2026-03-06T00:00:00+08:00'))
    expect(db().works.find(one => one.id === id)!.farmState).toBe(WorkState.ended)
    expect([unpaid, agreed].map(one => one!.workingCondition)).toEqual([cancelled, paid])
  })

  it.each([
    ['in the evening', '05T18:30', '今天', '一天200元'],
    ['after its last hour', '05T18:30', '今天', '下午2点到6点，一天200元'],
    ['a day before, without hours', '04T10:00', '明天', '一天200元'],
  ])('that is posted %s stays open until midnight', async (_, posted, day, workDetails) => {
    vi.useFakeTimers({ now: new Date(`2026-03-${posted}:00+08:00`), toFake: ['Date'] })
    await post(farmer, { workTitle: `${day}找3个人卸化肥`, workDetails })
    runPendingTimers()
    const { id } = db().works[0]!
    vi.setSystemTime(new Date('2026-03-05T23:59:00+08:00'))
    expect(await enrol(worker, id)).toBe(addedAnswer)
    vi.setSystemTime(new Date('2026-03-06T00:00:00+08:00'))
    expect(await enrol(phoneOf('driver'), id)).toBe('refused: 这条农活已经结束了')
  })
})

describe('an operator', () => {
  const operator = () => phoneOf('operator')
  const decide = (farmState: unknown, id: string, more: object = {}) => operator()(`POST ${works}/edit`, { id, farmState, ...more })
  const read = (ask: typeof farmer, associationNumber: string) => ask(`POST ${works}/queryById`, { associationNumber })
  const hidden = 'refused: 这条农活还没有发布'

  it.each([
    ['in a few words', () => post(farmer, { workTitle: '找人剪枝', workDetails: '一天100元', farmState: WorkState.published })],
    ['in one sentence', () => farmer(`POST ${works}/addVoiceReleaseFarmWork`, { farmWorkContent: '找3个人剪枝，一天100元' })],
  ])('can correct and publish a farm work that was written %s, which nobody else could read before', async (_, write) => {
    await write()
    const [work] = db().works
    expect(work).toMatchObject({ farmState: WorkState.inReview, workQuotation: '100' })
    expect(await read(worker, work!.id)).toBe(hidden)
    for (const ask of [farmer, operator()]) expect(await read(ask, work!.id)).toMatchObject({ id: work!.id })
    for (const state of [published, rejected]) expect(await farmer(`POST ${works}/edit`, { id: work!.id, farmState: state })).toMatch('refused')

    expect(await decide(published, work!.id, { workTitle: '', approvalComments: '好' })).toBe('refused: 请填写标题')
    await decide(published, work!.id, { workTitle: '找4个人剪枝', workDetails: '每人每天120元，含水<50% & 管饭', approvalComments: '好' })
    const seen = await read(worker, work!.id)
    expect(seen).toMatchObject({ workTitle: '找4个人剪枝', workDetails: '每人每天120元，含水<50% & 管饭', peopleNumber: '4', workQuotation: '120' })
    expect(seen).not.toHaveProperty('approvalComments')
    expect((await phone()(`POST ${works}/queryWorkListApp`, { type: 2 }))[0].workTitle).toBe('找4个人剪枝')
  })

  it('sees the state of every farm work in the to-do list, also of withdrawn ones', async () => {
    const post = async () => {
      await farmer(`POST ${works}/addVoiceReleaseFarmWork`, { farmWorkContent: '找3个人剪枝，一天100元。' })
      return db().works[0]!.id
    }
    const [passed, withdrawn, deleted] = [await post(), await post(), await post()]
    await post()
    await decide(published, passed)
    await farmer(`DELETE ${works}/tombstoneById`, { id: passed })
    await farmer(`POST ${works}/edit`, { id: withdrawn, farmState: WorkState.cancelled })
    await farmer(`DELETE ${works}/tombstoneById`, { id: deleted })
    const { records } = await operator()('GET sys/sysToDoMessage/list', { pageSize: 4 })
    // The newest first
    expect(records.map((one: any) => one.state_dictText)).toEqual(['待审核', '已撤回', '已撤回', '已通过'])
  })

  it('can reject a farm work and publish it again, without changes to its release time, terms and paid enrolments', async () => {
    const work = await open({ workTitle: '找人浇地' })
    await enrol(worker, work.id)
    work.releaseTime = '2020-01-01 00:00:00'
    for (let tap = 0; tap < 2; tap++) await decide(rejected, work.id, { approvalComments: '请写清楚' })
    const heard = db().notices.filter(one => one.owner === work.createBy && one.title === '农活需求未通过审核')
    expect(heard.map(one => one.content)).toEqual(['找人浇地。审核意见：请写清楚'])
    expect(db().enrolments[0]!.workingCondition).toBe(cancelled)
    expect([await read(phoneOf('driver'), work.id), (await read(worker, work.id)).workTitle]).toEqual([hidden, '找人浇地'])
    expect((await read(farmer, work.id)).approvalComments).toBe('请写清楚')
    // The publisher can't cancel a rejected farm work, which would make it visible again
    expect(await farmer(`POST ${works}/edit`, { id: work.id, farmState: WorkState.cancelled })).toMatch('refused')
    await decide(published, work.id)
    expect(work).toMatchObject({ farmState: published, releaseTime: '2020-01-01 00:00:00', approvalComments: '请写清楚' })

    const underWay = orderIn(working)
    await decide(WorkState.cancelled, underWay.farmWorkNumber)
    expect(underWay.workingCondition).toBe(working)
  })

  it('can publish again what an operator has cancelled, but not what its publisher has withdrawn', async () => {
    const work = await open()
    const withdraw = () => farmer(`POST ${works}/edit`, { id: work.id, farmState: WorkState.cancelled })
    await decide(WorkState.cancelled, work.id)
    expect(await decide(published, work.id)).toBeNull()
    await decide(WorkState.cancelled, work.id)
    await withdraw()
    expect(await decide(published, work.id)).toBe('refused: 发布者已取消这条农活')
    expect(work.farmState).toBe(WorkState.cancelled)
  })

  it('can post a text of up to 600 characters, which is published at once', async () => {
    await operator()(`POST ${works}/addVoiceReleaseFarmWork`, { farmWorkContent: '找3个人剪枝，一天100元。'.padEnd(700, '好') })
    expect(db().works[0]).toMatchObject({ farmState: published, releaseTime: expect.stringMatching(/^20/) })
    expect(db().works[0]!.workDetails).toHaveLength(600)
  })

  it('can post a text without a known work, whose title doesn\'t end with half an emoji', async () => {
    await operator()(`POST ${works}/addVoiceReleaseFarmWork`, { farmWorkContent: `${'好'.repeat(19)}🌾好` })
    expect(db().works[0]!.workTitle).toBe(`${'好'.repeat(19)}🌾`)
  })

  it('alone can search all farm works by state, day and title', async () => {
    const list = (ask: typeof farmer, farmState: unknown, pageNum = 1) => ask(`GET ${works}/list`, { farmState, pageNum, pageSize: 10 })
    const all = db().works.filter(one => !one.deleted)
    for (const state of [0, 1, 4]) {
      const { records, total } = await list(operator(), state)
      expect(records.every((one: any) => one.farmState === state)).toBe(true)
      expect(total).toBe(all.filter(one => one.farmState === state).length)
    }
    const pages = [await list(operator(), ''), await list(operator(), '', 2)]
    expect(pages.flatMap(one => one.records).map((one: any) => one.id)).toEqual(all.slice(0, 20).map(one => one.id))

    const search = (ask: typeof farmer, data: object = {}) =>
      ask(`POST ${works}/queryWorkListApp`, { pageNo: 1, pageSize: 15, type: 0, releaseTimeBegin: '', releaseTimeEnd: '', searchValue: '', ...data })
    expect((await search(operator())).map((one: any) => one.farmWorkId)).toEqual(all.slice(0, 15).map(one => one.id))
    const day = all[40]!.releaseTime.slice(0, 10)
    const found = await search(operator(), { releaseTimeBegin: day, releaseTimeEnd: day, searchValue: all[40]!.workTitle })
    expect(found.map((one: any) => one.farmWorkId)).toContain(all[40]!.id)
    expect(found.every((one: any) => one.releaseTime.startsWith(day) && one.workTitle === all[40]!.workTitle)).toBe(true)
    for (const answer of [await list(farmer, 0), await search(farmer), await search(phone())]) expect(answer).toBe('refused: 您没有权限使用此功能')
  })
})

describe('an enrolment', () => {
  it('is made once, for the logged-in user, and blocks other farm work on that day', async () => {
    const work = await open()
    for (let tap = 0; tap < 2; tap++) expect(await enrol(worker, work.id, { workerNumber: people.driver.id, createBy: people.driver.id })).toBe(addedAnswer)
    expect(db().enrolments.filter(one => one.farmWorkNumber === work.id))
      .toMatchObject([{ workerNumber: people.worker.id, createBy: people.farmer.id, payAmount: '450.00', workingCondition: signedUp }])
    db().enrolments[0]!.createTime = '2020-01-01 00:00:00'
    expect(await enrol(worker, work.id)).toBe(1)
    expect(await enrol(worker, (await open({ workTitle: '同一天的活' })).id)).toBe(1)
    expect(await enrol(worker, (await open({ startTime: '2099-05-02 07:00:00' })).id)).toBe(addedAnswer)
  })

  it('on a farm work of several days blocks all of them', async () => {
    const work = await open()
    work.workloadUnit = 1
    expect(await enrol(worker, work.id)).toBe(addedAnswer)
    for (const [startTime, answer] of [['2099-05-03 06:00:00', 1], ['2099-05-04 06:00:00', addedAnswer]]) expect(await enrol(worker, (await open({ startTime })).id)).toBe(answer)
  })

  it.each([
    ['from a text', { workDetails: '一天150元' }],
    ['from the form', { workQuotation: '150', workloadMu: '3' }],
  ])('on a farm work without a day %s blocks no other', async (_, terms) => {
    await post(farmer, { workTitle: '找2个人剪枝', ...terms })
    runPendingTimers()
    expect(db().works[0]).toMatchObject({ startTime: '', farmState: published })
    expect(await enrol(worker, db().works[0]!.id)).toBe(addedAnswer)
    expect(await enrol(worker, (await open()).id)).toBe(addedAnswer)
  })

  it('is refused when all places are taken; an invitation takes a place only when it is accepted', async () => {
    const work = await open({ peopleNumber: '1' })
    for (const who of ['worker', 'driver'] as const) expect(await invite(people[who].id, work.id)).toBe(addedAnswer)
    const [second, first] = db().enrolments
    expect(first).toMatchObject({ payAmount: '450.00', originalPrice: '150' })
    expect(await edit(worker, first!.id, accepted)).toBe('编辑成功!')
    expect(await edit(phoneOf('driver'), second!.id, accepted)).toBe('refused: 报名人数已满')
    expect(await enrol(phoneOf('neighbour'), work.id)).toBe(1000)
    expect(await edit(phoneOf('driver'), second!.id, cancelled)).toBe('编辑成功!')
  })

  it('by invitation can be accepted only once for the same day', async () => {
    const works = [await open({ workTitle: '摘苹果' }), await open({ workTitle: '装苹果' })]
    for (const one of works) expect(await invite(people.worker.id, one.id)).toBe(addedAnswer)
    const [second, first] = db().enrolments
    expect(await edit(worker, first!.id, accepted)).toBe('编辑成功!')
    expect(await edit(worker, second!.id, accepted)).toBe('refused: 您那几天已有别的农活，不能再同意')
    expect(second!.workingCondition).toBe(invited)
  })

  it.each([
    ['for the user\'s own farm work', () => enrol(farmer, orderIn(signedUp).farmWorkNumber), '不可报名本人发布的活'],
    ['as an invitation to another publisher\'s farm work',
      () => invite(people.driver.id, db().works.find(one => one.createBy !== people.farmer.id && one.farmState === published)!.id), '只能邀请别人来干自己发布的农活'],
    ['as an invitation of a worker without a public profile', async () => invite(people.newcomer.id, (await open({})).id), '这位农人没有公开简历，不能邀请'],
    ['on a finished farm work', () => enrol(phoneOf('driver'), orderIn(confirmed).farmWorkNumber), '这条农活已经结束了'],
    ['on a farm work without a price', async () => enrol(worker, (await open({ workQuotation: '' })).id), '这条农活没有写工钱，请电话联系对方'],
    ['on a farm work that is paid by the mu, without its area', async () => {
      await post(farmer, { workTitle: '找5个人摘苹果', workDetails: '每亩200元' })
      runPendingTimers()
      return enrol(worker, db().works[0]!.id)
    }, '这条农活没有写工钱，请电话联系对方'],
  ])('is refused %s', async (_, ask, reason) => {
    expect(await ask()).toBe(`refused: ${reason}`)
  })

  it('by invitation is offered for farm works with a price and a free place on which the worker isn\'t enrolled yet', async () => {
    const offered = async () => (await farmer(`GET ${works}/queryMyFarmWorkByViewedBy`, { viewedBy: people.worker.id })).map((one: any) => one.id)
    const { id } = await open({ peopleNumber: '1' })
    const unpriced = await open({ workQuotation: '' })
    expect(await offered()).toContain(id)
    expect(await offered()).not.toContain(unpriced.id)
    await invite(people.worker.id, id)
    expect(await offered()).not.toContain(id)
    await edit(worker, db().enrolments[0]!.id, cancelled)
    expect(await offered()).toContain(id)
    await enrol(phoneOf('driver'), id)
    expect(await offered()).not.toContain(id)
  })
})

describe('the order of an enrolment', () => {
  it('goes from sign-up to payment, and each step is open to one side only', async () => {
    const order = orderIn(signedUp)
    expect(await edit(farmer, order.id, accepted)).toMatch('订单刚有变动')
    const price = payOf(db().works.find(one => one.id === order.farmWorkNumber)!)
    expect(await payFor(farmer, 'work', order.id, price - 1)).toMatch('金额已变化')
    await payFor(farmer, 'work', order.id, price)
    expect(order).toMatchObject({ workingCondition: paid, payAmount: price.toFixed(2) })
    for (const [ask, other, state] of [[worker, farmer, working], [worker, farmer, finished], [farmer, worker, confirmed]] as const) {
      expect(await edit(other, order.id, state)).toMatch('订单刚有变动')
      for (let tap = 0; tap < 2; tap++) expect(await edit(ask, order.id, state)).toBe('编辑成功!')
    }
    expect(await edit(phoneOf('driver'), order.id, cancelled)).toBe('refused: 没有找到这个订单')
    const bill = (ask: typeof farmer) => ask('GET paystatmentaccount/payStatmentAccount/queryBillDetailsByOrder', { orderId: order.id })
    expect(await bill(farmer)).toMatchObject({ billStatus: 'paid', payAmount: price })
    expect(await bill(worker)).toMatchObject({ billStatus: 'revenue', collectAmount: price })
    expect(db().bills.find(one => one.orderId === order.id && one.owner === order.workerNumber)!.isPending).toBe(false)
  })

  it('can be paid only after both sides have agreed', async () => {
    expect(await payFor(farmer, 'work', orderIn(invited).id, 1)).toMatch('对方还没有同意')
    expect(await payFor(farmer, 'work', orderIn(cancelled).id, 1)).toMatch('订单已付款或已取消')
  })

  it('keeps its state while the bank is settling', async () => {
    const order = db().enrolments.find(one => one.id === settlingOrder)!
    expect(await edit(farmer, order.id, confirmed)).toBe(bankIsSettling)
    expect(order.workingCondition).toBe(finished)
    expect(await edit(farmer, order.id, confirmed)).toBe('编辑成功!')
  })

  it('gets its state back when an after-sales case is withdrawn', async () => {
    const order = orderIn(finished)
    await worker('POST nmhzfarmwork/afterFarmwork/add', { workOrderId: order.id, amount: '100', description: '少算一天' })
    expect(order.workingCondition).toBe(afterSales)
    expect(db().afterSales[0]).toMatchObject({ orderId: order.id, refundAmount: order.payAmount, exchangeInstructions: '少算一天' })
    await worker('GET nmhzfarmwork/afterFarmwork/cancel', { orderId: order.id })
    expect(order.workingCondition).toBe(finished)
    expect(await worker('POST nmhzfarmwork/afterFarmwork/add', { workOrderId: orderIn(signedUp).id })).toMatch('订单刚有变动')
  })

  const complain = (ask: typeof farmer, order: { id: string }, workStatus = '') =>
    ask('POST nmhzfarmwork/afterFarmwork/add', { workOrderId: order.id, workStatus, description: '说好的不算' })
  /** The order with its bills and the balances of both sides, to compare before and after. */
  const standOf = (order: { id: string; workingCondition: number }) =>
    JSON.stringify([order, db().bills.filter(one => one.orderId === order.id), balanceOf(db(), people.worker.id), balanceOf(db(), people.farmer.id)])

  it('pays the worker after a complaint about finished work, and a later complaint by the publisher changes nothing', async () => {
    const order = orderIn(finished)
    const before = [balanceOf(db(), people.worker.id), balanceOf(db(), people.farmer.id)] as const
    await complain(worker, order, '3')
    expect(order.workingCondition).toBe(afterSales)
    for (let step = 0; step < 2; step++) runPendingTimers()
    expect(order.workingCondition).toBe(confirmed)
    const pay = Number(order.payAmount)
    expect(balanceOf(db(), people.worker.id)).toEqual({ available: before[0].available + pay, pending: before[0].pending - pay })
    expect(balanceOf(db(), people.farmer.id)).toEqual(before[1])
    expect(await complain(worker, order)).toBe('refused: 订单已完成，工钱已到账')
    expect(await worker('GET nmhzfarmwork/afterFarmwork/cancel', { orderId: order.id })).toBe('refused: 工钱已到账，不能取消售后')

    const stand = standOf(order)
    await complain(farmer, order)
    runPendingTimers()
    expect([db().afterSales[0]!.afterSalesStatus, standOf(order)]).toEqual([CaseState.rejected, stand])
  })

  it.each([
    ['the worker', paid, '3'],
    ['the worker', working, '3'],
    ['the publisher', working, '1'],
    ['the publisher', finished, '1'],
    ['the publisher', confirmed, '1'],
  ])('is unchanged after an unfounded complaint by %s in state %i, and the other side can complain too', async (who, state, workStatus) => {
    const order = orderIn(state)
    const stand = standOf(order)
    await complain(who === 'the worker' ? worker : farmer, order, workStatus)
    runPendingTimers()
    expect([db().afterSales[0]!.afterSalesStatus, standOf(order)]).toEqual([CaseState.rejected, stand])
    await complain(who === 'the worker' ? farmer : worker, order)
    expect(db().afterSales[0]!.afterSalesStatus).toBe(state === confirmed ? CaseState.rejected : CaseState.asked)
  })

  it('is refunded and frees its place if the worker never came, and the worker can complain once', async () => {
    const order = orderIn(paid)
    const taken = async () => (await farmer(`GET ${works}/queryPublisherInfo`, { workId: order.farmWorkNumber })).PeopleNumber.registeredPeople
    const before = await taken()
    for (let tap = 0; tap < 2; tap++) await complain(farmer, order)
    expect(await complain(worker, order)).toBe('refused: 对方已申请售后，请等待处理结果')
    for (let step = 0; step < 2; step++) runPendingTimers()
    expect(order.workingCondition).toBe(cancelled)
    // The place is free again
    expect(await taken()).toBe(before - 1)
    expect(db().bills.find(one => one.orderId === order.id && one.billStatus === 'refund')?.refundAmount).toBe(Number(order.payAmount))

    const stand = standOf(order)
    expect(await complain(farmer, order)).toMatch('订单刚有变动')
    await complain(worker, order, '3')
    runPendingTimers()
    expect(standOf(order)).toBe(stand)
    expect(await complain(worker, order)).toMatch('订单刚有变动')
  })

  it('can be read by both sides, and the list of all enrolments by the publisher only', async () => {
    const { farmWorkNumber, workerNumber } = orderIn(signedUp)
    const one = (ask: typeof farmer) => ask(`GET ${orders}/queryWorkerNumber`, { farmWorkNumber, workerNumber })
    const all = (ask: typeof farmer) => ask(`GET ${orders}/queryfarmWorkerNumber`, { farmWorkNumber })
    expect(await one(worker)).toMatchObject([{ userId: workerNumber, realname: people.worker.name, username: people.worker.phone }])
    expect(await one(farmer)).toHaveLength(1)
    expect(await all(farmer)).toHaveLength(2)
    for (const nothing of [await one(phoneOf('neighbour')), await all(worker)]) expect(nothing).toEqual([])
  })
})

describe('a worker\'s profile', () => {
  const cvs = 'nmhzfarmpeople/zidiFarmPeople'
  const form = { ageRange: '34', industry: '1', masterWorkType: '0009', receiveOrderPrice: '150', receiveOrderRequirement: '能干', workAddress: '' }
  const isListed = async () => (await phone()(`POST ${cvs}/queryFarmPeopleListApp`, {})).farmPeoplePublicList.some((one: any) => one.createBy === people.farmer.id)

  it('exists once per user, and is in the lists only while it is public', async () => {
    expect(await farmer(`GET ${cvs}/getZidiFarmPeopleByUserId`)).not.toHaveProperty('industry')
    await farmer(`POST ${cvs}/add`, { ...form, receiveOrderStatus: '' })
    expect(await isListed()).toBe(false)
    await farmer(`POST ${cvs}/add`, { ...form, receiveOrderStatus: 1 })
    expect(db().workers.filter(one => one.createBy === people.farmer.id)).toHaveLength(1)
    expect(await isListed()).toBe(true)
    expect(await farmer(`POST ${cvs}/edit`, { ...form, ageRange: '81' })).toMatch('refused')
  })

  it('that is hidden can still be read by publishers who work with the worker', async () => {
    const cv = db().workers.find(one => one.createBy === people.worker.id)!
    const read = (ask: typeof farmer) => ask(`POST ${cvs}/queryPeopleById`, { associationNumber: cv.id })
    expect(await read(phone())).toMatchObject({ queryPeopleInfo: { phone: people.worker.phone }, queryInviteStatus: 0 })
    cv.receiveOrderStatus = 2
    expect(await read(phone())).toBe('refused: 这位农人已经关闭了简历')
    expect(await read(farmer)).toMatchObject({ queryInviteStatus: 1 })
  })
})
