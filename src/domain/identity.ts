/** Verified identity card of a user. */
export interface VerifiedIdentity {
  name: string
  cardNumber: string
  address: string
  /** first and last day of validity, eight digits each, joined by "-" */
  validPeriod: string
  /** stored paths of the side with the photo, and of the side with the emblem */
  cardFront: string
  cardOpposite: string
}

/** The whole card, which the user submits for the verification. */
export interface IdentityRecord extends VerifiedIdentity {
  userId: string
  sex: string
  nation: string
  /** such as "1968-01-10" */
  birthDate: string
  signIssuOrganization: string
}

/** Stored paths of the documents whose text is to be recognised. */
export type ScannedPapers = Partial<Record<
  'frontIDCardPath' | 'oppositeIDCardPath' | 'BankCard' | 'businessLicense' | 'frontDriversLicense' | 'backDriversLicense',
  string
>>

/** Result of the text recognition, one part for each document that was sent. Dates have eight digits. */
export interface Recognition {
  frontIDCard?: { name: string; sex: string; nation: string; birthDate: string; address: string; cardNumber: string }
  oppositeIDCard?: { signIssuOrganization: string; releaseTime: string; validPeriod: string }
  BankCard?: {
    bank_name: string
    /** digits in groups, separated by spaces */
    bank_card_number: string
    /** month and year, such as "07/28" */
    valid_date: string
    bank_card_type: number
  }
  businessLicense?: { businessLicenseName: string; businessLicenseCode: string; registeredAddress: string; businessScope: string }
  frontDriversLicense?: {
    name: string
    gender: string
    nationality: string
    address: string
    idNumber: string
    vehicleModel: string
    issueUnit: string
    dateBirth: string
    endTime: string
  }
  backDriversLicense?: { name: string; idNumber: string }
}

/** "19680110" → "1968-01-10". Other texts stay as they are, such as "长期" on cards without an expiry date. */
export const dashedDate = (digits = '') => digits.replace(/^(\d{4})(\d\d)(\d\d)$/, '$1-$2-$3')
