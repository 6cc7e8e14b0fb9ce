import { beforeEach, expect, it } from 'vitest'
import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

const goods = 'agricultural_material_order/agriculturalMaterialOrder'
const machines = 'agriculturalmachineryorders/agriculturalMachineryOrders'
const works = 'nmhzorderevaluation/zidiOrderEvaluation'

const purchase = () => db().supplyOrders.find(one => one.createBy === people.farmer.id && one.agriculturalOrderStatus === SupplyOrderState.received)!
const hire = () => db().hireOrders.find(one => one.createBy === people.farmer.id && one.orderStatus === HireState.confirmed)!
const job = () => db().enrolments.find(one => one.workerNumber === people.worker.id && one.workingCondition === EnrolmentState.confirmed)!
const comment = (orderId: string, orderType: number, commentContent = '很满意') =>
  ({ commentContent, describeScore: 4, serviceScore: 5, flowScore: 0, images: '/a.jpg,/b.jpg', orderId, orderType })

it.each([
  ['a product', () => ({ order: purchase(), type: 1, itemId: purchase().amId, list: `${goods}/queryReviewList`, key: 'productId' })],
  ['a machine', () => ({ order: hire(), type: 3, itemId: hire().machineryId, list: `${machines}/queryEvaluateInfo`, key: 'machineId' })],
])('a rating of an order appears once, on the page of %s', async (_, find) => {
  const { order, type, itemId, list, key } = find()
  const farmer = phoneOf('farmer')
  expect(await farmer('POST orderComment/add', comment(order.id, type, ''))).toBe('refused: 请写下您的评价')
  expect(await phoneOf('neighbour')('POST orderComment/add', comment(order.id, type))).toBe('refused: 没有找到这个订单')
  for (const words of ['很满意', '再说一次']) expect(await farmer('POST orderComment/add', comment(order.id, type, words))).toBeNull()
  expect(order.evaluationStatus).toBe(2)
  const ratings = await phone()(`GET ${list}`, { [key]: itemId, type: 1, recordNo: 80 })
  expect(ratings.filter((one: { orderId: string }) => one.orderId === order.id)).toEqual([ratings[0]])
  expect(ratings[0]).toMatchObject({ evaluationContent: '很满意', images: '/a.jpg,/b.jpg', realname: people.farmer.name, commentNumber: 0, likeNumber: 0, mark: 0 })
  expect(db().ratings[0]!.stars).toBe(4)
})

it('only finished orders can be rated', async () => {
  const farmer = phoneOf('farmer')
  const open = db().supplyOrders.find(one => one.createBy === people.farmer.id && one.agriculturalOrderStatus === SupplyOrderState.shipped)!
  expect(await farmer('POST orderComment/add', comment(open.id, 1))).toBe('refused: 确认收货后才能评价')
  const paid = db().hireOrders.find(one => one.createBy === people.farmer.id && one.orderStatus === HireState.paid)!
  expect(await farmer(`POST ${machines}/edit`, { id: paid.id, evaluationStatus: 2, evaluationScore: 10 })).toBe('refused: 订单完成后才能评价')
  expect([open.evaluationStatus, paid.evaluationStatus]).toEqual([1, 1])
})

it('a rating through the hire order counts two points per star', async () => {
  const { id, machineryId } = hire()
  const rating = { id, evaluationStatus: 2, evaluationScore: 7, evaluationContent: '来得准时', evaluationChartView: '/c.jpg' }
  expect(await phoneOf('driver')(`POST ${machines}/edit`, rating)).toBe('refused: 没有找到这个订单')
  expect(await phoneOf('farmer')(`POST ${machines}/edit`, rating)).toBeNull()
  expect(db().ratings[0]).toMatchObject({ orderId: id, itemId: machineryId, stars: 3.5, evaluationContent: '来得准时', evaluationChartView: '/c.jpg' })
  expect(hire()).toMatchObject({ evaluationStatus: 2, orderStatus: HireState.confirmed })
})

it('worker and publisher rate each other without overwriting the other\'s rating', async () => {
  const order = job()
  const said = await phoneOf('farmer')(`POST ${works}/edit`, {
    id: order.id, evaluationStateLive: 2, evaluationStatePeople: 2, evaluationScorePeople: 9, evaluationContentPeople: '干活利索',
  })
  expect(said).toBe('编辑成功!')
  expect(order).toMatchObject({ evaluationStateLive: 1, evaluationStatePeople: 2, evaluationScorePeople: 9, evaluationContentPeople: '干活利索' })

  // The publisher has sent a rating while the worker was still writing
  expect(await phoneOf('farmer')('POST orderComment/add', comment(order.id, 2))).toBe('refused: 没有找到这个订单')
  const worker = phoneOf('worker')
  expect(await worker('POST orderComment/add', comment(order.id, 2, '管饭，工钱准时'))).toBeNull()
  await worker(`POST ${works}/edit`, { id: order.id, evaluationStateLive: 2, evaluationScoreLive: 1, evaluationScorePeople: 1 })
  expect(order).toMatchObject({ evaluationScoreLive: 8, evaluationContentLive: '管饭，工钱准时', evaluationScorePeople: 9 })
})

it('each tab has as many ratings as its count, and the score is their average', async () => {
  const farmer = phoneOf('farmer')
  const machine = db().machines.find(one => new Set(db().ratings.filter(rating => rating.itemId === one.id).map(rating => rating.stars)).size > 1)!
  const categories = await farmer('GET agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized', { machineryId: machine.id })
  expect(categories.map((one: { NAME: string }) => one.NAME)).toEqual(['全部', '好评', '中评', '差评', '有图'])
  const starsOf = ({ orderId }: { orderId: string }) => db().ratings.find(one => one.orderId === orderId)!.stars
  const stars: number[][] = []
  for (const { id, value } of categories) {
    const ratings = await farmer(`GET ${machines}/queryEvaluateInfo`, { machineId: machine.id, type: id, recordNo: 80 })
    expect(ratings).toHaveLength(value)
    stars.push(ratings.map(starsOf))
  }
  const [all, good, middling, bad] = stars as [number[], number[], number[], number[]]
  expect([...good, ...middling, ...bad].sort()).toEqual([...all].sort())
  expect(Math.min(...good)).toBeGreaterThan(Math.max(...middling))
  const [detail] = await farmer('POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineListDetail', { machineId: machine.id })
  expect(detail.evaluationScore).toBe((all.reduce((sum, one) => sum + one) / all.length).toFixed(1))
})

it('a rating has likes and replies, newest reply first', async () => {
  const { orderId, itemId } = db().ratings.find(one =>
    db().ratingReplies.some(reply => reply.correlationId === one.orderId) && db().supplies.some(supply => supply.id === one.itemId))!
  const farmer = phoneOf('farmer')
  const seen = async () => (await farmer(`GET ${goods}/queryReviewList`, { productId: itemId, type: 1 })).find((one: { orderId: string }) => one.orderId === orderId)
  const before = await seen()
  await farmer('POST sys/likesRecord/add', { correlationType: 3, correlationId: orderId })
  await farmer('POST sys/commentManagement/add', { correlationId: orderId, correlationType: 1, commentContent: '多谢提醒' })
  expect(await seen()).toMatchObject({ mark: 1, likeNumber: 1, commentNumber: before.commentNumber + 1 })
  const replies = await phone()('GET sys/commentManagement/getList', { correlationId: orderId, pageSize: 10, pageNo: 1 })
  expect(replies[0]).toMatchObject({ commentContent: '多谢提醒', realname: people.farmer.name, avatar: expect.any(String) })
})
