/*
 * Follows a newcomer through identity verification: read the card, get signatures, pass the face
 * check, then submit the identity. The helpers chain these requests, and since they all share one
 * nonce and order number, a second face check counts as a replay unless the stored verifications
 * are cleared.
 */
import { beforeEach, expect, test } from 'vitest'
import { phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

type Ask = ReturnType<typeof phone>

const { id: userId, name } = people.newcomer
const pictures = { cardFront: '/documents/id-front.svg', cardOpposite: '/documents/id-back.svg' }
const readCard = async (ask: Ask) => (await ask('POST sys/common/AuthenticatedIdCard', {
  frontIDCardPath: pictures.cardFront, oppositeIDCardPath: pictures.cardOpposite,
})).frontIDCard

const nonce = 'a'.repeat(32)
const orderNo = 'b'.repeat(24)
const getSign = (ask: Ask, type: string) => ask('GET hierarchicalsystem/Tencent/getSign', { nonce, type })

/**
 * Gives undefined when the face service refuses, which the tests use as the sign of a refusal.
 */
async function askForFaceId(ask: Ask, person: { name: string; idNo: string }) {
  const sign = await getSign(ask, 'SIGN')
  return (await ask('POST api/server/getAdvFaceId', { orderNo, nonce, userId, sign, ...person })).result?.faceId
}

/**
 * Two different signatures are needed: type SIGN to start the check and type NONCE to report its
 * result.
 */
async function showFace(ask: Ask, person: { name: string; idNo: string }, passed = true) {
  const faceId = await askForFaceId(ask, person)
  await ask('POST api/server/report', { faceId, orderNo, nonce, userId, sign: await getSign(ask, 'NONCE'), passed })
}

const add = (ask: Ask, fields: object) => ask('POST SysUserIdentity/sysUserIdentity/add', { ...pictures, userId, ...fields })
/**
 * Looks the user up on each call, so it shows the present state.
 */
const state = () => db().users.find(one => one.id === userId)!.verified

test('an identity needs a passed face check and the data of the uploaded card', async () => {
  const ask = phoneOf('newcomer')
  const { cardNumber } = await readCard(ask)
  const person = { name, idNo: cardNumber }
  const record = { name, cardNumber }

  expect(await add(ask, record)).toMatch('人脸识别未通过')
  await showFace(ask, person, false)
  expect(await add(ask, record)).toMatch('人脸识别未通过')
  // The failed check has to go first, or the next one, with the same nonce and order number, would
  // be refused as a replay.
  db().faceVerifications = []
  await showFace(ask, person)
  // The refusals for a wrong name and an unknown picture come before the face check is used up, so
  // the correct request below can still succeed.
  expect(await add(ask, { name: people.farmer.name, cardNumber })).toMatch('不一致')
  expect(await add(ask, { ...record, cardFront: '/id_card/never-sent.jpg' })).toMatch('没有找到图片')
  expect(state()).toBe(false)

  expect(await add(ask, record)).toBe(null)
  expect(state()).toBe(true)
  // The accepted request has used up the face check, so the same data fail now.
  expect(await add(ask, record)).toMatch('人脸识别未通过')
})

test('a face check for another card doesn\'t count', async () => {
  const ask = phoneOf('newcomer')
  const { cardNumber } = await readCard(ask)
  // The check passes, but for the farmer's name and card, while the newcomer submits their own.
  await showFace(ask, { name: people.farmer.name, idNo: (await readCard(phoneOf('farmer'))).cardNumber })
  expect(await add(ask, { name, cardNumber })).toMatch('人脸识别未通过')
})

test('the face service refuses a signature of another user and a replayed verification', async () => {
  const ask = phoneOf('newcomer')
  const person = { name, idNo: (await readCard(ask)).cardNumber }
  // The farmer's phone signs for the farmer, but the request names the newcomer's user id.
  expect(await askForFaceId(phoneOf('farmer'), person)).toBe(undefined)
  expect(await askForFaceId(ask, person)).toBeTruthy()
  expect(await askForFaceId(ask, person)).toBe(undefined)
})

test('users can read only their own identity', async () => {
  const path = 'GET jeecg-system/SysUserIdentity/sysUserIdentity/list'
  const { records } = await phoneOf('farmer')(path, { userId: people.farmer.id })
  expect(records).toMatchObject([{ name: people.farmer.name, cardNumber: expect.stringMatching(/^\d{17}[\dX]$/), validPeriod: expect.stringMatching(/^\d{8}-\d{8}$/) }])
  expect((await phoneOf('newcomer')(path, { userId: people.farmer.id })).records).toEqual([])
  // The id in the request is ignored: the newcomer has no identity yet, so the answer is 0.
  expect(await phoneOf('newcomer')('GET merchant/sysUserIdentity/queryByUserId', { userId: people.farmer.id })).toBe(0)
})
