import { beforeEach, expect, it, test } from 'vitest'
import { bankAgrees, bankMessage, fromIdentity, MerchantKind, newApplication } from '../../src/domain/merchant'
import { SupplyState } from '../../src/domain/supply'
import { phone } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'
import { idCardOf, licenceOf } from '../seed/papers'
import { people, type Person } from '../seed/users'

const management = 'payMerchantManagement/payMerchantManagement'
const phoneOf = (who: Person) => {
  db().tokens.set(who, people[who].id)
  return phone(who)
}
const userOf = (who: Person) => db().users.find(one => one.id === people[who].id)!
const bucket = 'http://localhost/files'

beforeEach(resetDatabase)

/** The data that the form of this kind sends for a user. */
function formOf(who: Person, kind: MerchantKind, changes: object = {}) {
  const licence = licenceOf(userOf(who), db())
  const card = idCardOf(userOf(who))
  return {
    ...newApplication(kind), ...fromIdentity(card), subMerName: card.name,
    corporateCardFront: `${bucket}/documents/id-front.svg`, corporateCardOpposite: `${bucket}/documents/id-back.svg`,
    account: '6299100020003000', mobilePhone: '13900000000', bankName: '中国农业银行',
    ...(kind !== MerchantKind.person && {
      subMerName: licence.businessLicenseName, companyCertNo: licence.businessLicenseCode, businessLicenseAddress: '/documents/business-licence.svg',
    }),
    ...(kind === MerchantKind.enterprise && {
      controllerName: card.name, controllerCertNo: card.cardNumber, controllerCertFront: '/documents/id-front.svg', controllerCertOpposite: '/documents/id-back.svg',
    }),
    ...changes,
  }
}

const send = async (ask: ReturnType<typeof phone>, form: object) => bankMessage(await ask(`POST ${management}/add`, form))!.TrxResponse!
const confirm = async (ask: ReturnType<typeof phone>, data: object) => {
  const message = bankMessage(await ask(`POST ${management}/merchantSynchronousConfirm`, {
    account: '6299100020003000', verificationCode: '', randomAmount: '',
    certificateMap: Object.fromEntries(['CardFront', 'CardOpposite', 'Evidence', 'BusinessLicense'].map(paper => [paper, `${bucket}/documents/id-front.svg`])),
    ...data,
  }))!
  return bankAgrees(message) || message.ErrorMessage
}
const stateOf = async (ask: ReturnType<typeof phone>) => (await ask(`GET ${management}/weatherSubMerchantSettled`)).MerchantPerson

test.each(Object.entries(MerchantKind))('a merchant of kind %s confirms the bank account, and can be paid after the approval', async (_, kind) => {
  const worker = phoneOf('worker')
  const { SubMerId: subMerId } = await send(worker, formOf('worker', kind))
  const sms = db().inbox[0]!
  expect(sms.phone).toBe('13900000000')
  const proof = kind === MerchantKind.enterprise ? { randomAmount: `${Number(sms.code)}` } : { verificationCode: sms.code }
  expect(await confirm(worker, { subMerId, ...proof })).toBe(true)
  const channels = () => worker('GET sys/common/getEntryStatus', { userId: people.worker.id })
  expect(await channels()).toEqual({ wx: null, zfb: null })
  runPendingTimers()
  expect(await channels()).toEqual({ wx: 1, zfb: 1 })
  // The number at the bank may be an accountant's, and is only for the bank
  expect(db().inbox[0]).toMatchObject({ phone: people.worker.phone, text: expect.stringContaining('入驻申请已通过') })
  const { records } = await worker(`GET ${management}/list`, { subMerType: kind })
  expect(records[0]).toMatchObject({ examineStatus: 1, subMerName: expect.stringMatching(kind === MerchantKind.person ? /^\d+_./ : /^\D+$/) })
  expect(records[0]).not.toHaveProperty('atBank')
  expect((await send(worker, formOf('worker', kind))).ErrorMessage).toMatch('您已入驻')
})

it('an application with wrong data is refused with the reason', async () => {
  const worker = phoneOf('worker')
  const { person, enterprise, business } = MerchantKind
  const cases: [MerchantKind, object, string][] = [
    [person, { contactName: '张三' }, '身份信息与证件照片不一致'],
    [person, { corporateCardOpposite: '' }, '身份信息与证件照片不一致'],
    [person, { corporateCardFront: 'https://elsewhere.example/documents/id-front.svg' }, '身份信息与证件照片不一致'],
    [person, { account: '12' }, '银行账号不正确'],
    [person, { subMerName: '青垄禾客服 ' }, '不能用客服或官方的名称'],
    [business, { companyCertNo: '1' }, '营业执照信息与照片不一致'],
    [enterprise, { controllerName: '张三' }, '受益人信息与证件照片不一致'],
  ]
  for (const [kind, changes, reason] of cases) expect((await send(worker, formOf('worker', kind, changes))).ErrorMessage).toMatch(reason)
  expect((await send(phoneOf('newcomer'), formOf('newcomer', person))).ErrorMessage).toMatch('实名认证')
  expect(db().settleIns.filter(one => one.examineStatus === 3)).toEqual([])
})

it('only the latest code is valid, and only a few tries are allowed', async () => {
  const worker = phoneOf('worker')
  const form = formOf('worker', MerchantKind.person)
  const first = await send(worker, form)
  const firstCode = db().inbox[0]!.code
  const { SubMerId: subMerId } = await send(worker, form)
  const { code } = db().inbox[0]!
  expect(db().settleIns.filter(one => one.createBy === people.worker.id)).toHaveLength(1)
  expect(await confirm(worker, { subMerId: first.SubMerId, verificationCode: firstCode })).toMatch('已失效')
  expect(await confirm(worker, { subMerId: '', verificationCode: code })).toMatch('请先获取')
  expect(await confirm(phoneOf('driver'), { subMerId, verificationCode: code })).toMatch('已失效')
  expect(await confirm(worker, { subMerId, verificationCode: code, certificateMap: {} })).toMatch('证件照片不完整')
  for (let time = 0; time < 5; time++) expect(await confirm(worker, { subMerId, verificationCode: 'wrong' })).toMatch('验证码不正确')
  expect(await confirm(worker, { subMerId, verificationCode: code })).toMatch('错误次数太多')
})

it('a bank account of another merchant is refused, also if that merchant took it in the meantime', async () => {
  const worker = phoneOf('worker')
  const other = db().settleIns.find(one => one.createBy === people.shopkeeper.id)!
  const form = formOf('worker', MerchantKind.person)
  expect((await send(worker, { ...form, account: other.account })).ErrorMessage).toMatch('已被其他商户使用')
  const { SubMerId: subMerId } = await send(worker, form)
  const proof = { subMerId, verificationCode: db().inbox[0]!.code }
  const own = other.account
  other.account = form.account
  expect(await confirm(worker, proof)).toMatch('已被其他商户使用')
  other.account = own
  expect(await confirm(worker, proof)).toBe(true)
  runPendingTimers()
  expect(await stateOf(worker)).toBe(1)
})

it.each([[people.worker.phone, false], ['13900000000', true]])('after a bank code to %s the user\'s phone number counts as unproved: %s', async (mobilePhone, isUnproved) => {
  db().unproved.add(people.worker.id)
  const worker = phoneOf('worker')
  const { SubMerId: subMerId } = await send(worker, formOf('worker', MerchantKind.person, { mobilePhone }))
  expect(await confirm(worker, { subMerId, verificationCode: db().inbox[0]!.code })).toBe(true)
  expect(db().unproved.has(people.worker.id)).toBe(isUnproved)
})

it.each([['driver', 2], ['worker', 0]] as const)('a new merchant without products gets drafts to submit: %s', async (who, count) => {
  db().settleIns = db().settleIns.filter(one => one.createBy !== people[who].id)
  const ask = phoneOf(who)
  const { SubMerId: subMerId } = await send(ask, formOf(who, MerchantKind.person))
  expect(await confirm(ask, { subMerId, verificationCode: db().inbox[0]!.code })).toBe(true)
  runPendingTimers()
  const products = 'agricultural_material_information/agriculturalMaterialInformation'
  const { records } = await ask(`GET ${products}/queryPcPageList`, { productStatus: SupplyState.draft })
  expect(records).toHaveLength(count)
  for (const { id } of records) await ask(`POST ${products}/edit`, { id, productStatus: SupplyState.inReview })
  runPendingTimers()
  expect(records.map(({ id }: { id: string }) => db().supplies.find(one => one.id === id)!.productStatus)).toEqual(records.map(() => SupplyState.onSale))
})

it("two new pictures are read as another person's identity card, one new picture as the user's own", async () => {
  const worker = phoneOf('worker')
  for (const path of ['/id_card/a.png', '/id_card/b.png']) db().files.set(path, { type: 'image/png', content: new Blob() })
  const nameOn = async (frontIDCardPath: string, oppositeIDCardPath: string) =>
    (await worker('POST sys/common/AuthenticatedIdCard', { frontIDCardPath, oppositeIDCardPath })).frontIDCard.name
  expect(await nameOn('/id_card/a.png', '/documents/id-back.svg')).toBe(people.worker.name)
  const other = await nameOn('/id_card/a.png', '/id_card/b.png')
  expect(other).not.toBe(people.worker.name)
  expect(await nameOn('/id_card/a.png', '/id_card/b.png')).toBe(other)
})
