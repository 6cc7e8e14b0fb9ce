import { recordIn } from './fields'
import type { VerifiedIdentity } from './identity'
import type { Amount } from './money'

/** The server's answer if the user's identity is not verified. */
export const identityRequired = '请先完成实名认证'

/** State of an application to become a merchant, here and in `examineStatus`. */
export enum SettleInState {
  inReview = 0,
  settled = 1,
  /** the user hasn't confirmed the bank account yet */
  unconfirmed = 3,
  ended = 4,
  closed = 5,
  none = 6,
  rejected = 8,
  refused = 9,
}

/** The user's applications, one for each kind of merchant. */
export interface SettleInStates {
  /** `identityRequired` while the identity is not verified */
  Identity?: string
  MerchantPerson?: SettleInState
  MerchantBusiness?: SettleInState
  MerchantCompany?: SettleInState
}

/** The bank's codes for a person, a company and an individual business. */
export const MerchantKind = { person: 1, enterprise: 2, business: 3 } as const
export type MerchantKind = (typeof MerchantKind)[keyof typeof MerchantKind]

const labels: Record<string, string> = { 0: '待审核', 1: '已入驻', 2: '待审核', 3: '立即入驻', 4: '已解约', 5: '已关闭', 6: '立即入驻', 8: '审核拒绝', 9: '拒绝' }
export const settleInLabel = (state: number | string = '') => labels[state] ?? ''

/** Whether the user has an approved application of any kind. */
export const isMerchant = ({ Identity, MerchantPerson, MerchantBusiness, MerchantCompany }: SettleInStates) =>
  Identity !== identityRequired && [MerchantPerson, MerchantBusiness, MerchantCompany].includes(SettleInState.settled)

export const industries = [
  { value: '1017', text: '机动车、农机零配件批发' },
  { value: '1018', text: '建筑装饰材料批发' },
  { value: '2811', text: '其他汽车相关产品' },
  { value: '0101', text: '农产品批发' },
  { value: '0102', text: '农产品零售' },
  { value: '0103', text: '农资批发' },
  { value: '0104', text: '农村电商平台' },
  { value: '0105', text: '农家乐经营与乡村民宿服务' },
  { value: '0865', text: '仓储服务' },
]
export const merchantClasses = [
  { value: '0', text: '有固定经营场所的实体商户' },
  { value: '1', text: '无固定经营场所' },
  { value: '2', text: '网络商户' },
]
export const accountTypes = [
  { value: '401', text: '借记卡' },
  { value: '601', text: '企业户' },
  { value: '701', text: '二类户' },
  { value: '702', text: '三类户' },
]
export const licenceTypes = [
  { value: '610049', text: '个体工商户营业执照' },
  { value: '610047', text: '企业营业执照' },
  { value: '611009', text: ' 统一社会信用代码' },
  { value: '610079', text: '农民专业合作社营业执照' },
  { value: '619999', text: '其他机构证件标识' },
]

/** Fields of every application. */
const commonFields = {
  isNewFlag: 1,
  certificateType: '110001',
  subMerContactType: '01',
  applyService: '000000',
  announce: '1',
  companyCertType: '',
  companyCertNo: '',
  subMerName: '',
  subMerchantShortName: '',
  industry: '',
  servicePhone: '',
  address: '',
  contactName: '',
  certificateNo: '',
  /** first and last day of validity of the identity card, eight digits each */
  certificateBegDate: '',
  frCertEndDate: '',
  frResidence: '',
  subMerContactName: '',
  subMerContactCert: '',
  merMobilePhone: '',
  controllerCertType: '110001',
  account: '',
  accountName: '',
  bankName: '',
  accountType: '',
  /** phone number that is registered with the bank */
  mobilePhone: '',
  /** id of the earlier application that is continued */
  id: '',
}
/** Fields that only companies and individual businesses fill in. */
const companyFields = {
  businessRange: '',
  controllerName: '', controllerCertNo: '', controllerCertBegDate: '', controllerCertEndDate: '', controllerResidence: '',
  agentCertType: '', agentName: '', agentCertNo: '', agentCertBegDate: '', agentCertEndDate: '', agentResidence: '',
  frIsAgent: 1,
}

/** An application as it is sent to the bank. */
export interface BaseFormData extends Partial<typeof companyFields>, Record<Exclude<keyof typeof commonFields, 'isNewFlag'>, string> {
  subMerType: MerchantKind
  isNewFlag: number
  subMerClass?: string
  subMerContactMail?: string
  /** 1: the legal representative is also the owner of the shop */
  frIsController?: number
  /** full addresses */
  corporateCardFront?: string
  corporateCardOpposite?: string
  /** stored paths; full addresses if the legal representative is also the owner */
  businessLicenseAddress?: string
  controllerCertFront?: string
  controllerCertOpposite?: string
  /** amount of the bank's test payment, as the applicant has entered it */
  RandomAmount?: string
}

export function newApplication(subMerType: MerchantKind): BaseFormData {
  if (subMerType === MerchantKind.person) return { ...commonFields, subMerType, companyCertType: '610049', subMerClass: '', subMerContactMail: '' }
  if (subMerType === MerchantKind.business) return { ...commonFields, ...companyFields, subMerType, controllerCertType: '', frIsController: 1 }
  return { ...commonFields, ...companyFields, subMerType, frIsController: 0 }
}

/** An application as the server stores it. */
export interface PayMerchant extends BaseFormData {
  /** the bank's id of the merchant */
  subMerId: string
  /** 3: waiting for confirmation */
  examineStatus: number
  /** full address */
  merchantEvidence?: string
}

/** Fields that are filled from the verified identity card. */
export function fromIdentity(
  { name, cardNumber, validPeriod = '', address }: Partial<Pick<VerifiedIdentity, 'name' | 'cardNumber' | 'validPeriod' | 'address'>>,
): Partial<BaseFormData> {
  return {
    contactName: name,
    subMerContactName: name,
    subMerchantShortName: name,
    certificateNo: cardNumber,
    subMerContactCert: cardNumber,
    certificateBegDate: validPeriod.slice(0, 8),
    frCertEndDate: validPeriod.slice(9, 18),
    frResidence: address,
  }
}

interface BankMessage { ReturnCode?: string; ErrorMessage?: string; TrxResponse?: { ReturnCode?: string; ErrorMessage?: string; SubMerId?: string } }

/** Reads the bank's answer, which is JSON text. Undefined if it is invalid. */
export const bankMessage = (reply: unknown) => recordIn<{ MSG: { Message?: BankMessage } }>(reply)?.MSG?.Message

export const bankAgrees = (part?: { ReturnCode?: string }) => part?.ReturnCode === '0000'

/** Fields that a new application takes over from a stored one. */
const resumed = [
  'subMerName', 'industry', 'servicePhone', 'address', 'contactName', 'certificateNo', 'frResidence', 'certificateBegDate', 'frCertEndDate',
  'account', 'bankName', 'accountName', 'accountType', 'mobilePhone', 'id',
] as const
const resumedOfCompanies = ['subMerchantShortName', 'companyCertType', 'companyCertNo'] as const

/** Fields of the application for the identity card of the legal representative, and of the owner. */
export const legalPerson = { name: 'contactName', number: 'certificateNo', from: 'certificateBegDate', until: 'frCertEndDate', address: 'frResidence' } as const
export const shopOwner = {
  name: 'controllerName', number: 'controllerCertNo', from: 'controllerCertBegDate', until: 'controllerCertEndDate', address: 'controllerResidence',
} as const

const resumedByKind = {
  [MerchantKind.person]: ['subMerClass'],
  [MerchantKind.business]: resumedOfCompanies,
  [MerchantKind.enterprise]: [...resumedOfCompanies, 'businessRange', 'frIsController', ...Object.values(shopOwner)],
} as const

/** Fields that a stored application fills into a new form of this kind. */
export function fromApplication(stored: PayMerchant, kind: MerchantKind): Partial<BaseFormData> {
  const fields = [...resumed, ...resumedByKind[kind]].filter(field => stored[field] !== undefined && stored[field] !== null)
  // The bank may have put its number in front, such as "1600021_钱秀兰"
  const valueOf = (field: typeof fields[number]) => (field === 'subMerName' ? stored.subMerName.replace(/^[^_]*_/, '') : stored[field])
  return Object.fromEntries(fields.map(field => [field, valueOf(field)]))
}

/** Request to the bank that refunds an order. */
export interface BankRefund {
  refundType: 'AgrMachine' | 'AgrMaterial'
  /** id of the order */
  orderNo: string
  orderDate: string
  orderTime: string
  currencyCode: '156'
  /** yuan */
  trxAmount: Amount
  createBy: string
  /** sent only by some pages */
  userId?: string
  newOrderNo?: ''
  merRefundAccountFlag?: ''
}
