import type { Recognition, ScannedPapers } from '../../src/domain/identity'
import { on, refuse } from '../core/on'
import type { Database } from '../core/database'
import { checkPictures, idCardOn } from '../rules/papers'
import { bankCardOf, idCardOf, licenceOf } from '../seed/papers'
import type { User } from '../seed/users'

const digits = (date: string) => date.replaceAll('-', '')

const idCardSent = (user: User, { frontIDCardPath = '', oppositeIDCardPath = '' }: ScannedPapers) => idCardOn(user, frontIDCardPath, oppositeIDCardPath)

/** Recognised texts by the field that holds the picture's path. The demo server doesn't read pictures: it answers with the user's demo documents. */
const papers: Record<keyof ScannedPapers, (user: User, sent: ScannedPapers, db: Database) => Recognition> = {
  frontIDCardPath(user, sent) {
    const { name, sex, nation, birthDate, address, cardNumber } = idCardSent(user, sent)
    return { frontIDCard: { name, sex, nation, birthDate: digits(birthDate), address, cardNumber } }
  },
  oppositeIDCardPath(user, sent) {
    const { signIssuOrganization, validPeriod } = idCardSent(user, sent)
    const [releaseTime = '', end = ''] = validPeriod.split('-')
    return { oppositeIDCard: { signIssuOrganization, releaseTime, validPeriod: end } }
  },
  BankCard: user => ({ BankCard: bankCardOf(user) }),
  businessLicense(user, _, db) {
    const { businessLicenseName, businessLicenseCode, registeredAddress, businessScope } = licenceOf(user, db)
    return { businessLicense: { businessLicenseName, businessLicenseCode, registeredAddress, businessScope } }
  },
  frontDriversLicense(user) {
    const { name, sex, birthDate, address, cardNumber, validPeriod } = idCardOf(user)
    return {
      frontDriversLicense: {
        name, gender: sex, nationality: '中国', address, idNumber: cardNumber, vehicleModel: 'G1K1', issueUnit: '菏泽市牡丹区农业农村局',
        dateBirth: digits(birthDate), endTime: validPeriod.split('-')[1]!,
      },
    }
  },
  backDriversLicense: user => ({ backDriversLicense: { name: idCardOf(user).name, idNumber: idCardOf(user).cardNumber } }),
}

on('POST sys/common/AuthenticatedIdCard', ({ data, user, db }) => {
  const sent = (Object.keys(papers) as (keyof ScannedPapers)[]).filter(field => field in data)
  if (!sent.length) refuse('请先上传图片')
  checkPictures(...sent.map(field => data[field]))
  return Object.assign({}, ...sent.map(field => papers[field](user, data, db))) as Recognition
})
