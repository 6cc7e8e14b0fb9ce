import { regionText } from '../../src/domain/address'
import { fromIdentity, MerchantKind, newApplication, type PayMerchant, SettleInState } from '../../src/domain/merchant'
import { allChannels, type Channel } from '../../src/domain/payChannel'
import { deletedWithAccount } from '../core/closing'
import { newId, seed, type Database } from '../core/database'
import { bankCardOf, idCardOf, licenceOf } from './papers'
import { people, type User } from './users'

/** A user's application to receive payments as a merchant. Once it is settled, it also stands for the merchant's account. */
export interface SettleIn extends PayMerchant {
  createBy: string
  examineStatus: number
  /** how buyers can pay this merchant */
  channels: Channel[]
  /** known only to the bank: the code or amount that it sent last, until when this is valid, and the times of all sends and wrong answers */
  atBank: { proof?: string; until?: number; sends: number[]; wrong: number[] }
}

declare module '../core/database' {
  interface Database {
    settleIns: SettleIn[]
  }
}

const { person, enterprise, business } = MerchantKind
const { settled, ended, closed, refused } = SettleInState

/** All users who aren't listed here have a settled application as a person. */
const specialCases: Record<string, [kind: MerchantKind, state: number, channels?: Channel[]][]> = {
  [people.shopkeeper.id]: [[business, settled]],
  [people.driver.id]: [[enterprise, settled]],
  [people.neighbour.id]: [[enterprise, settled, ['zfb']]],
  [people.operator.id]: [[enterprise, settled, ['wx']]],
  [people.expert.id]: [[person, refused], [business, closed], [enterprise, ended]],
  // The worker sells products, but can't receive payments yet
  [people.worker.id]: [],
  [people.newcomer.id]: [],
  [people.service.id]: [],
}

/** The name under which the bank lists a person whose application is confirmed. */
export const listedName = (subMerId: string, name: string) => `${subMerId}_${name}`

function applicationOf(db: Database, user: User, subMerType: MerchantKind, examineStatus: number, channels = allChannels): SettleIn {
  const subMerId = `16${user.id.slice(-7)}${subMerType}`
  const { bank_name: bankName, bank_card_number: account } = bankCardOf(user)
  const { businessLicenseName, businessLicenseCode, registeredAddress, businessScope } = licenceOf(user, db)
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
    channels,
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

seed('settleIns', db => db.users.flatMap(user =>
  (specialCases[user.id] ?? [[person, settled]]).map(([kind, state, channels]) => applicationOf(db, user, kind, state, channels))))
deletedWithAccount('settleIns')

/** The account on which a user receives payments, if there is one. */
export const accountOf = (db: Database, userId: unknown) => db.settleIns.find(one => one.createBy === userId && one.examineStatus === settled)
export const channelsOf = (db: Database, userId: unknown) => accountOf(db, userId)?.channels ?? []
/** Whether a user is registered as an enterprise. Then the income from goods and hires is listed as the enterprise's. */
export const isCompany = (db: Database, userId: unknown) =>
  db.settleIns.some(one => one.createBy === userId && one.examineStatus === settled && one.subMerType === enterprise)
