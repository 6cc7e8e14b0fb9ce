import { recordIn } from './fields'
import type { IdentityRecord } from './identity'

/** What somebody reads who has not proved their identity. */
export const identityFirst = '请先完成实名认证'

/** Where a person's applications stand: the state of each kind, 6 for one without an application. */
export interface SettleInStates {
  /** `identityFirst` until it is proved */
  Identity?: string
  MerchantPerson?: number
  MerchantBusiness?: number
  MerchantCompany?: number
}

/** As the bank counts those who apply: a person, an enterprise, an individual business. */
export const MerchantKind = { person: 1, enterprise: 2, business: 3 } as const
export type MerchantKind = (typeof MerchantKind)[keyof typeof MerchantKind]

const labels: Record<string, string> = { 0: '待审核', 1: '已入驻', 2: '待审核', 3: '立即入驻', 4: '已解约', 5: '已关闭', 6: '立即入驻', 8: '审核拒绝', 9: '拒绝' }
export const settleInLabel = (state: number | string = '') => labels[state] ?? ''

/** Who is paid as a merchant, of whatever kind, has goods to look after. */
export const isMerchant = ({ Identity, MerchantPerson, MerchantBusiness, MerchantCompany }: SettleInStates) =>
  Identity !== identityFirst && [MerchantPerson, MerchantBusiness, MerchantCompany].includes(1)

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

const everybody = {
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
  /** first and last day of the card, eight digits each */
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
  /** the phone that the bank knows */
  mobilePhone: '',
  /** of the application that goes on */
  id: '',
}
const companies = {
  businessRange: '',
  controllerName: '', controllerCertNo: '', controllerCertBegDate: '', controllerCertEndDate: '', controllerResidence: '',
  agentCertType: '', agentName: '', agentCertNo: '', agentCertBegDate: '', agentCertEndDate: '', agentResidence: '',
  frIsAgent: 1,
}

/** An application as it goes to the bank. */
export interface BaseFormData extends Partial<typeof companies>, Record<Exclude<keyof typeof everybody, 'isNewFlag'>, string> {
  subMerType: MerchantKind
  isNewFlag: number
  subMerClass?: string
  subMerContactMail?: string
  /** 1: the legal person owns the shop, too */
  frIsController?: number
  /** full addresses */
  corporateCardFront?: string
  corporateCardOpposite?: string
  /** stored paths; those of an owner who is the legal person, too, may be full addresses */
  businessLicenseAddress?: string
  controllerCertFront?: string
  controllerCertOpposite?: string
  /** what the bank has paid in, as the applicant has read it */
  RandomAmount?: string
}

export function newApplication(subMerType: MerchantKind): BaseFormData {
  if (subMerType === MerchantKind.person) return { ...everybody, subMerType, companyCertType: '610049', subMerClass: '', subMerContactMail: '' }
  if (subMerType === MerchantKind.business) return { ...everybody, ...companies, subMerType, controllerCertType: '', frIsController: 1 }
  return { ...everybody, ...companies, subMerType, frIsController: 0 }
}

/** An application as the server keeps it. */
export interface PayMerchant extends BaseFormData {
  /** the bank's number for the merchant */
  subMerId: string
  /** 3 waits for its confirmation */
  examineStatus: number
  /** full address */
  merchantEvidence?: string
}

/** What a proved identity says of the applicant. */
export function fromIdentity({ name, cardNumber, validPeriod = '', address }: Partial<Pick<IdentityRecord, 'name' | 'cardNumber' | 'validPeriod' | 'address'>>): Partial<BaseFormData> {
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

/** What the bank answers, a text of JSON; nothing if it cannot be read. */
export const bankMessage = (reply: unknown) => recordIn<{ MSG: { Message?: BankMessage } }>(reply)?.MSG?.Message

export const bankAgrees = (part?: { ReturnCode?: string }) => part?.ReturnCode === '0000'

const resumed = ['subMerName', 'industry', 'servicePhone', 'address', 'contactName', 'certificateNo', 'frResidence', 'certificateBegDate', 'frCertEndDate', 'account', 'bankName', 'accountName', 'accountType', 'mobilePhone', 'id'] as const
const resumedOfCompanies = ['subMerchantShortName', 'companyCertType', 'companyCertNo'] as const

/** Where an application holds what stands on somebody's identity card. */
export const legalPerson = { name: 'contactName', number: 'certificateNo', from: 'certificateBegDate', until: 'frCertEndDate', address: 'frResidence' } as const
export const shopOwner = { name: 'controllerName', number: 'controllerCertNo', from: 'controllerCertBegDate', until: 'controllerCertEndDate', address: 'controllerResidence' } as const

const resumedByKind = {
  [MerchantKind.person]: ['subMerClass'],
  [MerchantKind.business]: resumedOfCompanies,
  [MerchantKind.enterprise]: [...resumedOfCompanies, 'businessRange', 'frIsController', ...Object.values(shopOwner)],
} as const

/** What an application that the server keeps fills into a form of its kind. */
export function fromApplication(stored: PayMerchant, kind: MerchantKind): Partial<BaseFormData> {
  const fields = [...resumed, ...resumedByKind[kind]].filter(field => stored[field] !== undefined && stored[field] !== null)
  return Object.fromEntries(fields.map(field => [field, stored[field]]))
}
