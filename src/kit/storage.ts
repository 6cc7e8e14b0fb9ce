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
  set(key: string, value: unknown) {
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

function get<T = any>(key: string): T | '' {
  const text = memory.get(key) ?? disk?.getItem(key) ?? null
  if (text === null) return ''
  try {
    return JSON.parse(text)
  } catch {
    return text as T
  }
}
