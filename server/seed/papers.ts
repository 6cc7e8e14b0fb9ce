import dayjs from 'dayjs'
import type { IdentityRecord, Recognition } from '../../src/domain/identity'
import { Sex } from '../../src/domain/user'
import { onClosing } from '../core/closing'
import { db, seed, type Database } from '../core/database'
import { stableRandom } from './places'
import type { User } from './users'

export type IdCard = Omit<IdentityRecord, 'userId' | 'cardFront' | 'cardOpposite'>

declare module '../core/database' {
  interface Database {
    /** user id → identity card */
    idCards: Map<string, IdCard>
  }
}

seed('idCards', () => new Map())
onClosing(({ user, db }) => void db.idCards.delete(user.id))

const surnames = '赵钱孙李周吴郑王冯陈'
const givenNames = ['建国', '桂英', '志强', '秀珍', '海涛', '晓梅', '永福', '丽华']
const pick = <T>(all: ArrayLike<T>, ...words: string[]) => all[Math.floor(stableRandom(...words) * all.length)]!

/** The name on the identity card, made up if the user has entered no real name. */
const nameOf = ({ id, realname }: User) =>
  (/^\p{Unified_Ideograph}{2,4}$/u.test(realname) && !realname.includes('农友') ? realname : pick(surnames, id) + pick(givenNames, id, 'name'))

/** A number with a valid check digit. 371799 is no real district, so the number can't belong to a real person. */
function cardNumber(id: string, birthDate: string, isMan: boolean) {
  const order = Math.floor(stableRandom(id, 'order') * 400) * 2 + 100 + Number(isMan)
  const digits = `371799${birthDate}${order}`
  const sum = [...digits].reduce((all, digit, index) => all + Number(digit) * (2 ** (17 - index) % 11), 0)
  return digits + '10X98765432'[sum % 11]
}

/** The server can't read pictures, so it makes up an identity card for each user and keeps it. */
export function idCardOf(user: User): IdCard {
  const { idCards } = db()
  const known = idCards.get(user.id)
  if (known) return known
  const isMan = (user.sex || 1 + Math.round(stableRandom(user.id, 'sex'))) === Sex.man
  const born = dayjs(user.birthday || dayjs().subtract(25 + Math.floor(stableRandom(user.id, 'age') * 30), 'year'))
  const card: IdCard = {
    name: nameOf(user),
    sex: isMan ? '男' : '女',
    nation: '汉',
    birthDate: born.format('YYYY-MM-DD'),
    address: `山东省菏泽市牡丹区青禾村${1 + Math.floor(stableRandom(user.id, 'house') * 200)}号`,
    cardNumber: cardNumber(user.id, born.format('YYYYMMDD'), isMan),
    signIssuOrganization: '菏泽市公安局牡丹分局',
    validPeriod: [dayjs().subtract(6, 'year'), dayjs().add(14, 'year')].map(day => day.format('YYYYMMDD')).join('-'),
  }
  idCards.set(user.id, card)
  return card
}

/** The user's business licence, made up if the user has no enterprise. */
export const licenceOf = (user: User, { enterprises }: Pick<Database, 'enterprises'>) => enterprises.find(one => one.createBy === user.id) ?? {
  businessLicenseName: `牡丹区${idCardOf(user).name}农业服务部`,
  businessLicenseCode: `92371799MA3Q${user.id.slice(-6)}`,
  registeredAddress: idCardOf(user).address,
  businessScope: '农业机械服务；农副产品销售。',
}

/** A made-up bank card. No bank has numbers that begin like this. */
export const bankCardOf = ({ id }: User): NonNullable<Recognition['BankCard']> => ({
  bank_name: pick(['中国农业银行', '中国邮政储蓄银行', '中国工商银行', '菏泽农村商业银行'], id, 'bank'),
  bank_card_number: ['6299', ...['a', 'b', 'c'].map(block => 1000 + Math.floor(stableRandom(id, block) * 9000))].join(' '),
  valid_date: dayjs().add(4, 'year').format('MM/YY'),
  bank_card_type: 1,
})
