/*
 * Tests what closing an account does to the demo data, and when an account may be closed at all.
 * Some tests call closeAccount directly, which runs the registered clean-ups and removes the user;
 * others ask as a signed-in phone, so that unfinished orders can refuse the request. The database
 * is reset before each test, because the tests empty or replace whole collections.
 */
import { beforeEach, expect, it } from 'vitest'
import { CaseState } from '../../src/domain/afterSales'
import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { findMachines } from '../rules/machines'
import { findSupplies } from '../rules/supplies'
import { findWorkers } from '../rules/workers'
import { findWorks } from '../rules/works'
import { people, type Person } from '../seed/users'
import { closeAccount } from './closing'
import { signIn } from './session'
import { phone, phoneOf } from './testPhone'
import { db, resetDatabase } from './database'

beforeEach(resetDatabase)

/**
 * closeAccount finds the user with indexOf, so it needs the very object in db().users, not the
 * entry in people.
 */
const userOf = (who: Person) => db().users.find(one => one.id === people[who].id)!

it('no record still holds the phone number of a closed account', () => {
  // Read before the loop, which empties the list of users.
  const numbers = db().users.map(one => one.phone)
  // Loops over a copy: closeAccount splices the live array, which would make the loop skip every
  // second user.
  for (const user of [...db().users]) closeAccount(user)
  const found = Object.entries(db()).filter(([, records]) => {
    // JSON.stringify turns a Map into {}, which would hide its contents, so its entries are spread
    // first.
    const text = JSON.stringify(records instanceof Map ? [...records] : records)
    return numbers.some(number => text.includes(number))
  })
  expect(found.map(([name]) => name)).toEqual([])
})

it('the offers of a closed account leave the lists, but orders of them still show what was ordered', async () => {
  const ask = phoneOf('farmer')
  const hires = () => ask('GET agriculturalmachineryorders/agriculturalMachineryOrders/queryOrderListAndDetail')
  const named = (await hires()).map((one: any) => one.machineryName)
  const offers = () => [findMachines, findSupplies, findWorkers, findWorks].map(find => find(db(), {}).length)
  const before = offers()
  closeAccount(userOf('driver'))
  closeAccount(userOf('shopkeeper'))
  // Keeps the counts that did not fall, so an empty array means that all four lists became
  // shorter. Going from 5 and 4 to 4 and 4 would leave [4].
  expect(offers().filter((count, index) => count >= before[index]!)).toEqual([])
  expect((await hires()).map((one: any) => one.machineryName)).toEqual(named)
})

// The finders are functions because this table is built while the file loads, before the reset;
// they must search the data of their own test.
it.each<[string, 'hireOrders' | 'supplyOrders' | 'enrolments', () => string]>([
  ['hired their machine', 'hireOrders', () => db().hireOrders.find(one => one.orderStatus === HireState.paid)!.sellerId],
  ['paid for their goods', 'supplyOrders', () => {
    // The seller is looked up through the goods, whose creator gets the order.
    const order = db().supplyOrders.find(one => one.agriculturalOrderStatus === SupplyOrderState.paid)!
    return db().supplies.find(one => one.id === order.amId)!.createBy
  }],
  ['come to work for them', 'enrolments', () => db().enrolments.find(one => one.workingCondition === EnrolmentState.working)!.createBy],
])('an account can\'t be closed while somebody has %s', async (_, name, find) => {
  const ask = phone(signIn(find()).token)
  const nothing = { hireOrders: [], supplyOrders: [], enrolments: [], bills: [], afterSales: [] }
  // db()[name] is read before Object.assign changes anything, so this one collection keeps its
  // records and only it can cause the refusal.
  Object.assign(db(), nothing, { [name]: db()[name] })
  expect(await ask('GET sys/user/LogicalLogout')).toMatch('您还有未完成的订单')
  Object.assign(db(), nothing)
  expect(await ask('GET sys/user/LogicalLogout')).toBeNull()
})

it('an account can be closed once a shipped order is refunded', async () => {
  const order = db().supplyOrders.find(one => one.agriculturalOrderStatus === SupplyOrderState.shipped && one.deliveryType === 1)!
  // A seeded case serves as a template; it is copied before the list is emptied below.
  const [known] = db().afterSales
  const afterSales = [{ ...known!, orderId: order.id, afterSalesStatus: CaseState.refundedAfterShipping }]
  Object.assign(db(), { hireOrders: [], supplyOrders: [order], enrolments: [], bills: [], afterSales: [] })
  const leave = () => phone(signIn(order.createBy).token)('GET sys/user/CancellationJudgment')
  expect(await leave()).toMatch('您还有未完成的订单')
  Object.assign(db(), { afterSales })
  expect(await leave()).toBeNull()
})
