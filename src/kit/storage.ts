import type { ReceivingAddress } from '@/domain/address'
import type { Unsent } from '@/domain/chat'
import type { DictionaryCode, LabelledItem } from '@/domain/dictionary'
import type { LicenceState } from '@/domain/licence'
import type { Payment } from '@/domain/payChannel'
import type { CheckoutLine } from '@/domain/supply'
import type { Me } from '@/domain/user'

/** All that the app stores on the phone: the logged-in user, dictionaries, unfinished work, and what pages leave for each other. */
export interface AppStorage extends Omit<Me, 'id'>, Record<DictionaryCode, LabelledItem[]> {
  /** the logged-in user's id */
  userid: string
  /** id of the user whose login has expired */
  leftBy: string
  /** set by a logout */
  logout: 1
  /** never set, only deleted */
  zhi: never

  unsentMessages: Unsent[]
  /** what the user has entered but not sent yet, see `store/drafts.ts` */
  drafts: [key: string, text: string][]
  openPayments: Payment[]
  /** what this phone knows of refunds, by order id */
  refunds: Record<string, 'asked' | 'done' | undefined>

  /** the products for the checkout */
  checktedList: CheckoutLine[]
  /** the delivery address picked for the checkout */
  storage_key: ReceivingAddress
  /** the user wants no coupon for the checkout */
  raidoVal: 1
  /** the tab on which the list of orders opens next */
  orderActive: number
  /** whether the user has uploaded a driving licence */
  driving: LicenceState
  /** address of the place picked last in a form */
  location: string
  /** what was paid last with WeChat: id of the main order, the hire order, the farm work or the recharge */
  machineryId: string

  /** the city before the current one */
  Recently: string
  /** the user's own city; nothing sets it */
  myCityObj: { name: string }
  /** "2": a city chosen from the list opens the machinery map; nothing sets it */
  city: string
  /** position of the hot word that the home page shows */
  seachIndex: number
  /** opened last: 1 customer service, 0 the assistant */
  suilinger: 0 | 1
}

/** `localStorage`, or undefined in browsers that throw when it is read. */
const disk = (() => {
  try {
    return localStorage
  } catch {
    return undefined
  }
})()

/** Used for entries that the browser can't store, for example because the phone is full. */
const memory = new Map<string, string>()

/** Data that survives a restart of the app, stored as JSON in `localStorage`. A missing key reads as an empty text. */
export const storage = {
  get,
  set<K extends keyof AppStorage>(key: K, value: AppStorage[K]) {
    const text = JSON.stringify(value ?? '')
    memory.set(key, text)
    try {
      disk?.setItem(key, text)
      if (disk) memory.delete(key)
    } catch {
    }
  },
  remove(...keys: (keyof AppStorage)[]) {
    for (const key of keys) {
      memory.delete(key)
      disk?.removeItem(key)
    }
  },
  clear(...kept: (keyof AppStorage)[]) {
    const all = [...memory.keys(), ...Object.keys(disk ?? {})] as (keyof AppStorage)[]
    storage.remove(...all.filter(key => !kept.includes(key)))
  },
}

function get<K extends keyof AppStorage>(key: K): AppStorage[K] | '' {
  const text = memory.get(key) ?? disk?.getItem(key) ?? null
  if (text === null) return ''
  try {
    return JSON.parse(text)
  } catch {
    return text as AppStorage[K]
  }
}
