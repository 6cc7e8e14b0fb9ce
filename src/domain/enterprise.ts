/** `enterpriseType`. The page with the company's registration data shows the last two swapped, see `enterpriseKind`. */
export enum EnterpriseKind {
  farmWork = 1,
  machines = 2,
  supplies = 3,
}

export interface Enterprise {
  id: string
  /** key under which users follow its shop */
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
  /** both hold the code of its registration state; each name is read by another page */
  verificationStatus: number
  registrationStatus: number
  telephoneContact: string
  wechatContact: string
  numberFollowers: number
  tasksNumber: number
}

const notRegistered = '未登记'

/** The code of a registration state is its position in this list, counted from 1. */
export const registrationStates = ['在业', '存续', '吊销', '注销', '迁入', '迁出', '停业', '清算']
export const registrationState = (code?: number) => registrationStates[Number(code) - 1] ?? notRegistered

const kinds = ['农忙发布人', '农机供应商', '农资供应商']
export const enterpriseKindName = (code?: number | string) => kinds[Number(code) - 1]

const kindsInPapers = ['农忙、农活发布人', '农资供应商', '农机供应商']
/** The kind as the page with the company's registration data shows it. */
export const enterpriseKind = (code?: number) => kindsInPapers[Number(code) - 1] ?? notRegistered
