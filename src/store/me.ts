import { reactive, readonly } from 'vue'
import { storage } from '@/kit/storage'

interface Me {
  /** empty for a visitor */
  id: string
  /** Goes with every operation. It is empty while the person signs in again; the rest of the record stays until they have, or until they turn away. */
  token: string
  phone: string
  realname: string
  /** the account's name, which only the old registration asks for */
  username: string
  /** stored path */
  avatar: string
  userNum: string
  /** "1": they have proved who they are, "0": they have not, empty: not known yet */
  auth: '1' | '0' | ''
  /** they want recommendations of their own */
  recommended: boolean
  /** name and picture of the account of another service by which they sign in */
  alipay: { alipayName?: string; alipayAvatar?: string } | ''
}

/** Where the phone keeps each of them. */
const keys: Record<keyof Me, string> = {
  id: 'userid', token: 'token', phone: 'phone', realname: 'realname', username: 'username', avatar: 'avatar',
  userNum: 'userNum', auth: 'auth', recommended: 'recommended', alipay: 'alipay',
}
const nobody = (): Me => ({
  id: '', token: '', phone: '', realname: '', username: '', avatar: '', userNum: '', auth: '', recommended: false, alipay: '',
})

function stored(): Me {
  const found = nobody()
  for (const [name, key] of Object.entries(keys)) Object.assign(found, storage.get(key) !== '' && { [name]: storage.get(key) })
  // The phone remembers the number of whoever has signed out
  return found.id ? found : nobody()
}

const record = reactive(stored())

/**
 * Who is signed in. Read it where it is used, never once for later: while a page is open its person may sign in,
 * get another name, or sign in again because the login has run out.
 */
export const me = readonly(record) as Readonly<Me>

export function updateMe(changes: Partial<Me>) {
  Object.assign(record, changes)
  for (const name of Object.keys(changes) as (keyof Me)[]) {
    if (record[name] === '') storage.remove(keys[name])
    else storage.set(keys[name], record[name])
  }
}

/** Nobody is signed in any more. The phone keeps the number, which the login page offers again. */
export function forgetMe() {
  Object.assign(record, nobody())
  storage.remove('zhi', ...Object.entries(keys).flatMap(([name, key]) => (['phone', 'userNum'].includes(name) ? [] : key)))
}

/** The number of whoever was signed in last. */
export const lastPhone = (): string => storage.get('phone')
