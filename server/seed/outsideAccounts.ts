import { seed } from '../core/database'
import { people } from './users'

/** An account at WeChat or Alipay. */
export interface OutsideAccount {
  service: 'wechat' | 'alipay'
  /** authorisation code that the service gives to the app */
  code: string
  openId: string
  name: string
  /** stored path */
  avatar: string
  /** id of the user who logs in with it, or empty */
  userId: string
}

/** Recorded when a phone has sent the authorisation code of an account. */
interface Authorisation {
  client: string
  openId: string
  time: number
}

declare module '../core/database' {
  interface Database {
    outsideAccounts: OutsideAccount[]
    authorisations: Authorisation[]
  }
}

seed('outsideAccounts', () => [
  { service: 'wechat', code: 'wx-youtian', openId: 'wx-id-youtian', name: '有田', avatar: '/people/man-5.svg', userId: people.neighbour.id },
  { service: 'wechat', code: 'wx-maitian', openId: 'wx-id-maitian', name: '麦田守望', avatar: '/people/man-7.svg', userId: '' },
  { service: 'alipay', code: 'ali-guifang', openId: 'ali-id-guifang', name: '桂芳', avatar: '/people/woman-2.svg', userId: people.shopkeeper.id },
  { service: 'alipay', code: 'ali-qiusheng', openId: 'ali-id-qiusheng', name: '秋生', avatar: '/people/man-8.svg', userId: '' },
])
seed('authorisations', () => [])
