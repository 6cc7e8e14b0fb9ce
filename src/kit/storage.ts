/** What is known to lie in storage; every other key (dictionaries, page states) is open. */
export interface Stored {
  userid: string
  token: string
  phone: string
  realname: string
  username: string
  avatar: string
  userNum: string
  auth: '1' | '0'
  recommended: boolean
}

/** Some browsers forbid even a look. */
const disk = (() => {
  try {
    return localStorage
  } catch {
    return undefined
  }
})()

/** Stands in where the browser keeps nothing, such as on a full phone. */
const memory = new Map<string, string>()

/**
 * What outlasts the run: one entry per key, its value as JSON, so that every value comes back as it was put in.
 * A missing key reads as an empty text.
 */
export const storage = {
  get,
  set<K extends string>(key: K, value: K extends keyof Stored ? Stored[K] : unknown) {
    const text = JSON.stringify(value ?? '')
    memory.set(key, text)
    try {
      disk?.setItem(key, text)
      if (disk) memory.delete(key)
    } catch {
      // What memory holds counts
    }
  },
  remove(...keys: string[]) {
    for (const key of keys) {
      memory.delete(key)
      disk?.removeItem(key)
    }
  },
  clear() {
    memory.clear()
    disk?.clear()
  },
}

function get<K extends keyof Stored>(key: K): Stored[K] | ''
function get<T = any>(key: string): T | ''
function get(key: string): unknown {
  const text = memory.get(key) ?? disk?.getItem(key) ?? null
  if (text === null) return ''
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
