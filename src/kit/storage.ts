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
  set(key: string, value: unknown) {
    const text = JSON.stringify(value ?? '')
    memory.set(key, text)
    try {
      disk?.setItem(key, text)
      if (disk) memory.delete(key)
    } catch {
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

function get<T = any>(key: string): T | '' {
  const text = memory.get(key) ?? disk?.getItem(key) ?? null
  if (text === null) return ''
  try {
    return JSON.parse(text)
  } catch {
    return text as T
  }
}
