import { seed } from '../core/village'
import { people } from './users'

/** Somebody's account at another service, as that service knows it. */
export interface OutsideAccount {
  service: 'wechat' | 'alipay'
  /** the authorisation code with which the service sends the person to the app */
  code: string
  openId: string
  name: string
  /** stored path */
  avatar: string
  /** the user who signs in with it; empty while nobody does */
  userId: string
}

/** A phone has shown an account's authorisation code a moment ago. */
interface Authorisation {
  client: string
  openId: string
  time: number
}

declare module '../core/village' {
  interface Village {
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
