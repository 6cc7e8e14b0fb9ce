/** What it does; its `enterpriseType`. The page of its papers calls the last two the other way round. */
export enum EnterpriseKind {
  farmWork = 1,
  machines = 2,
  supplies = 3,
}

/** An enterprise, from its business licence and its own words. */
export interface Enterprise {
  id: string
  /** the key under which people follow its shop */
  companyId: string
  /** user id of its owner */
  createBy: string
  businessLicenseName: string
  businessLicenseCode: string
  /** stored paths joined by "," */
  businessLicense: string
  businessScope: string
  businessTerm: string
  companyProfile: string
  enterpriseType: EnterpriseKind
  /** stored path */
  enterpriseLogo: string
  establishmentDate: string
  legalRepresentative: string
  registeredAddress: string
  /** in ten thousand yuan */
  registeredCapital: string
  registrationAuthority: string
  /** the state of its registration, under the names by which two pages know it */
  verificationStatus: number
  registrationStatus: number
  telephoneContact: string
  wechatContact: string
  numberFollowers: number
  tasksNumber: number
}

/** Of an enterprise whose papers do not say it. */
const unknown = '未登记'

const registrationStates = ['在业', '存续', '吊销', '注销', '迁入', '迁出', '停业', '清算']
/** The state of an enterprise's registration, which counts from 1. */
export const registrationState = (code?: number) => (code ? registrationStates[code - 1] : undefined) ?? unknown

const kinds = ['农忙、农活发布人', '农资供应商', '农机供应商']
/** What the page of an enterprise's papers calls its kind. */
export const enterpriseKind = (code?: number) => (code ? kinds[code - 1] : undefined) ?? unknown
