/*
 * Checks the address requests as a new user's phone would send them, on a database that is reset
 * before each test. The first test follows two addresses through adding, editing and deleting, and
 * each step builds on the state left by the one before. The second covers refused input and an id
 * that isn't the user's.
 */
import { beforeEach, expect, it } from 'vitest'
import { phoneOf } from '../core/testPhone'
import { resetDatabase } from '../core/database'

beforeEach(resetDatabase)

const addresses = 'receiving_address/receivingAddress'
const form = { cargoReceiver: '郑小雨', contactInformation: '13800000007', area: '山东省-菏泽市-牡丹区', detailedAddress: '青禾村' }

it('a user has one default address, at first the first one, and deleted addresses can still be read', async () => {
  const ask = phoneOf('newcomer')
  const list = async () => (await ask(`GET ${addresses}/list`, { pageNo: '1', pageSize: '10' })).records
  expect(await ask(`GET ${addresses}/getDefaultAddress`)).toBeNull()

  await ask(`POST ${addresses}/add`, { ...form, defaultAddress: 2 })
  await ask(`POST ${addresses}/add`, { ...form, detailedAddress: '学堂路2号', defaultAddress: 1 })
  // The first address asked for 2 but became the default because there was no other. The second
  // then took that over with 1, and the list puts the default in front.
  const [second, first] = await list()
  expect([second.detailedAddress, second.defaultAddress, first.defaultAddress]).toEqual(['学堂路2号', 1, 2])

  // Sends no text fields, so the later comparison with the form also proves that they kept their
  // values.
  await ask(`POST ${addresses}/edit`, { id: first.id, defaultAddress: 1 })
  expect((await list()).map((one: typeof first) => one.defaultAddress)).toEqual([1, 2])
  expect(await ask(`GET ${addresses}/getDefaultAddress`)).toMatchObject({ ...form, id: first.id })

  await ask(`DELETE ${addresses}/delete`, { id: first.id })
  expect(await list()).toEqual([expect.objectContaining({ id: second.id })])
  expect(await ask(`GET ${addresses}/queryById`, { id: first.id })).toMatchObject(form)

  // A deleted address can be corrected for a running order, but not become the default again
  await ask(`POST ${addresses}/edit`, { id: second.id, defaultAddress: 1 })
  expect(await ask(`POST ${addresses}/edit`, { id: first.id, defaultAddress: 1 })).toMatch('已删除')
  await ask(`POST ${addresses}/edit`, { ...form, id: first.id, detailedAddress: '村东头', defaultAddress: 2 })
  expect(await ask(`GET ${addresses}/queryById`, { id: first.id })).toMatchObject({ detailedAddress: '村东头' })
  expect(await ask(`GET ${addresses}/getDefaultAddress`)).toMatchObject({ id: second.id })
  // Both addresses, the deleted one included, have the same receiver and phone number, so they
  // count as one.
  expect(await ask(`GET ${addresses}/queryReceivingByUserId`)).toHaveLength(1)
})

it('an address needs a valid phone number and is visible only to its user', async () => {
  const ask = phoneOf('newcomer')
  expect(await ask(`POST ${addresses}/add`, { ...form, contactInformation: '12800000007' })).toMatch('请输入正确的11位手机号')
  expect(await ask(`POST ${addresses}/add`, { ...form, area: '' })).toMatch('所在地区')
  const theirs = { id: '1875000000000000001' }
  for (const key of [`GET ${addresses}/queryById`, `POST ${addresses}/edit`]) expect(await ask(key, theirs)).toMatch('没有找到这个地址')
})
