import type { PayFlags } from '../../src/domain/cart'
import { regionText } from '../../src/domain/address'
import { fromIdentity, MerchantKind, newApplication, type PayMerchant } from '../../src/domain/merchant'
import { removedOnClosing } from '../core/closing'
import { newId, seed, type Village } from '../core/village'
import { bankCardOf, idCardOf, licenceOf } from './papers'
import { people, type User } from './users'

/** Where an application stands. */
export const SettleInState = { underReview: 0, settled: 1, unconfirmed: 3, ended: 4, closed: 5, none: 6, rejected: 8, refused: 9 } as const

/** Somebody's application to be paid as a merchant, and the account that they are paid on once it is settled. */
export interface SettleIn extends PayMerchant {
  createBy: string
  examineStatus: number
  /** how buyers can pay them */
  payWays: PayFlags
  /** what the bank keeps to itself: the code or amount that it sent last, how long it counts, when it sent one, and when a wrong answer came */
  atBank: { proof?: string; until?: number; sends: number[]; wrong: number[] }
}

declare module '../core/village' {
  interface Village {
    settleIns: SettleIn[]
  }
}

const { person, enterprise, business } = MerchantKind
const { settled, ended, closed, refused } = SettleInState

/** Whoever is not in here has been paid as a person from the first day on. */
const others: Record<string, [kind: MerchantKind, state: number, payWays?: PayFlags][]> = {
  [people.shopkeeper.id]: [[business, settled]],
  [people.driver.id]: [[enterprise, settled]],
  [people.neighbour.id]: [[enterprise, settled, { aliPay: 1 }]],
  [people.operator.id]: [[enterprise, settled, { wxpay: 1 }]],
  [people.expert.id]: [[person, refused], [business, closed], [enterprise, ended]],
  // She sells what nobody can pay for yet
  [people.worker.id]: [],
  [people.newcomer.id]: [],
  [people.service.id]: [],
}

export const bothWays: PayFlags = { wxpay: 1, aliPay: 1 }
/** Once it is confirmed the bank lists a person by number and name. */
export const listedName = (subMerId: string, name: string) => `${subMerId}_${name}`

function applicationOf(village: Village, user: User, subMerType: MerchantKind, examineStatus: number, payWays = bothWays): SettleIn {
  const subMerId = `16${user.id.slice(-7)}${subMerType}`
  const { bank_name: bankName, bank_card_number: account } = bankCardOf(user)
  const { businessLicenseName, businessLicenseCode, registeredAddress, businessScope } = licenceOf(user, village)
  const own = subMerType === person
    ? { subMerName: listedName(subMerId, user.realname), subMerClass: '1', address: regionText(user.userAddress), merchantEvidence: '/documents/business-licence.svg' }
    : {
        subMerName: businessLicenseName, companyCertNo: businessLicenseCode, companyCertType: subMerType === business ? '610049' : '610047',
        address: registeredAddress, businessRange: businessScope, businessLicenseAddress: '/documents/business-licence.svg',
      }
  return {
    ...newApplication(subMerType),
    ...fromIdentity(idCardOf(user)),
    ...own,
    id: newId(),
    createBy: user.id,
    subMerId,
    examineStatus,
    payWays,
    atBank: { sends: [], wrong: [] },
    industry: '0102',
    servicePhone: user.phone,
    corporateCardFront: '/documents/id-front.svg',
    corporateCardOpposite: '/documents/id-back.svg',
    ...(subMerType === enterprise && { frIsController: 1 }),
    account: account.replaceAll(' ', ''),
    bankName,
    accountName: user.realname,
    accountType: '401',
    mobilePhone: user.phone,
  }
}

seed('settleIns', village => village.users.flatMap(user =>
  (others[user.id] ?? [[person, settled]]).map(([kind, state, payWays]) => applicationOf(village, user, kind, state, payWays))))
removedOnClosing('settleIns')

/** The account on which somebody is paid, if there is one. */
export const accountOf = (db: Village, userId: unknown) => db.settleIns.find(one => one.createBy === userId && one.examineStatus === settled)
export const payWaysOf = (db: Village, userId: unknown): PayFlags => accountOf(db, userId)?.payWays ?? {}
