import { reactive, readonly } from 'vue'
import type { Me } from '@/domain/user'
import { type AppStorage, storage } from '@/kit/storage'

/** storage key of each field */
const keys: Record<keyof Me, keyof AppStorage> = {
  id: 'userid', token: 'token', phone: 'phone', realname: 'realname', username: 'username', avatar: 'avatar',
  userNum: 'userNum', auth: 'auth', recommended: 'recommended', alipay: 'alipay',
}
const visitor = (): Me => ({
  id: '', token: '', phone: '', realname: '', username: '', avatar: '', userNum: '', auth: '', recommended: false, alipay: '',
})

/** Who has logged in last, in any window of the browser: all windows share the storage. */
export function storedMe(): Me {
  const found = visitor()
  for (const [name, key] of Object.entries(keys)) Object.assign(found, storage.get(key) !== '' && { [name]: storage.get(key) })
  // After a logout only the phone number and `userNum` are left
  return found.id ? found : visitor()
}

const record = reactive(storedMe())

/**
 * The logged-in user. Read the fields where you need them and don't copy them into constants of a page:
 * they change when the user logs in or edits the profile while the page is open.
 */
export const me = readonly(record) as Readonly<Me>

export function updateMe(changes: Partial<Me>) {
  for (const [name, value] of Object.entries(changes) as [keyof Me, Me[keyof Me]][]) {
    if (value === '') storage.remove(keys[name])
    else storage.set(keys[name], value)
  }
  Object.assign(record, changes)
}

/** Called at a logout. Only the phone number, which the login page offers again, and `userNum` stay in the storage. */
export function forgetMe() {
  Object.assign(record, visitor())
  storage.remove('zhi', ...Object.entries(keys).flatMap(([name, key]) => (['phone', 'userNum'].includes(name) ? [] : key)))
}

/** the phone number of the last login; empty if that login has expired */
export const lastPhone = (): string => storage.get('phone')
