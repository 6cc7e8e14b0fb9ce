import dayjs from 'dayjs'
import { serviceName } from '../../src/domain/chat'
import { Sex } from '../../src/domain/user'
import { hashPassword } from '../core/secret'
import { daysAgo, seed } from '../core/database'

export interface User {
  id: string
  phone: string
  username: string
  realname: string
  /** stored path */
  avatar: string
  /** a short number, which is part of the address of the user's device channel */
  userNum: string
  /** salted hash, or empty */
  password: string
  /** 1 male, 2 female */
  sex: number
  birthday: string
  userAddress: string
  inviteCode: string
  /** whether the user has verified their identity */
  verified: boolean
  recommendSwitch: 'Y' | 'N'
  createTime: string
}

declare module '../core/database' {
  interface Database {
    users: User[]
  }
}

/** The users with whom visitors of the demo and tests log in. Tests rely on what some of them lack: `worker` has no unread messages, and `expert` no coupons. */
export const people = {
  farmer: { id: '1600000000000000001', phone: '13800000001', password: 'abc12345', name: '赵春生', picture: 'man-1', verified: true },
  worker: { id: '1600000000000000002', phone: '13800000002', password: 'abc12345', name: '钱秀兰', picture: 'woman-1', verified: true },
  driver: { id: '1600000000000000003', phone: '13800000003', password: 'abc12345', name: '孙大力', picture: 'man-2', verified: true },
  shopkeeper: { id: '1600000000000000004', phone: '13800000004', password: 'abc12345', name: '李桂芳', picture: 'woman-2', verified: true },
  operator: { id: '1600000000000000005', phone: '13800000005', password: 'abc12345', name: '周明', picture: 'man-3', verified: true },
  expert: { id: '1600000000000000006', phone: '13800000006', password: 'abc12345', name: '吴文博', picture: 'man-4', verified: true },
  /** has neither a password nor a verified identity */
  newcomer: { id: '1600000000000000007', phone: '13800000007', password: '', name: '郑小雨', picture: 'woman-5', verified: false },
  neighbour: { id: '1600000000000000008', phone: '13800000008', password: 'abc12345', name: '王有田', picture: 'man-5', verified: true },
  /** customer service: answers automatically until the operator takes over */
  service: { id: '1600000000000000009', phone: '13800000009', password: '', name: serviceName, picture: 'woman-3', verified: true },
} satisfies Record<string, { id: string; phone: string; password: string; name: string; picture: string; verified: boolean }>

/** More villagers, who only appear in lists as publishers, workers and owners of machines. */
const neighbours = [
  ['马玉珍', 'woman-4'], ['刘长河', 'man-6'], ['陈秋菊', 'woman-5'], ['朱建国', 'man-7'], ['胡改莲', 'woman-6'], ['郭满仓', 'man-8'],
  ['何春燕', 'woman-1'], ['高振田', 'man-2'], ['林巧云', 'woman-2'], ['罗铁柱', 'man-4'], ['梁月娥', 'woman-3'], ['宋留根', 'man-1'],
  ['唐素芹', 'woman-5'], ['许保田', 'man-3'], ['冯麦香', 'woman-4'], ['董开山', 'man-6'], ['程金枝', 'woman-6'], ['袁守业', 'man-5'],
].map(([name, picture], index) => ({
  id: `16000000000000001${String(index + 1).padStart(2, '0')}`,
  phone: `138000001${String(index + 1).padStart(2, '0')}`,
  password: '',
  name: name!,
  picture: picture!,
  verified: true,
}))

export type Person = keyof typeof people

/** How old the people in the pictures look. */
const ages: Record<string, number> = {
  'man-1': 34, 'man-2': 57, 'man-3': 28, 'man-4': 52, 'man-5': 42, 'man-6': 68, 'man-7': 48, 'man-8': 24,
  'woman-1': 38, 'woman-2': 35, 'woman-3': 63, 'woman-4': 50, 'woman-5': 23, 'woman-6': 40,
}

const hashes = new Map<string, string>()
const hashOnce = (password: string) => {
  if (password && !hashes.has(password)) hashes.set(password, hashPassword(password))
  return hashes.get(password) ?? ''
}

seed('users', () =>
  [...Object.values(people), ...neighbours].map((one, index) => ({
    id: one.id,
    phone: one.phone,
    username: one.phone,
    realname: one.name,
    avatar: `/people/${one.picture}.svg`,
    userNum: String(10001 + index),
    password: hashOnce(one.password),
    sex: one.picture.startsWith('man') ? Sex.man : Sex.woman,
    birthday: dayjs().subtract(ages[one.picture]!, 'year').subtract(index * 13, 'day').format('YYYY-MM-DD'),
    userAddress: '山东省-菏泽市-牡丹区',
    inviteCode: '',
    verified: one.verified,
    recommendSwitch: 'Y',
    createTime: one.id === people.newcomer.id ? daysAgo(2) : daysAgo(2400 - 50 * index),
  })),
)
