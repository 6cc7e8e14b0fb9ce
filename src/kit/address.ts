export type Query = Record<string, string>
/** What a page may hand over; nothing (null, undefined) is left out, everything else arrives as text. */
export type Handover = Record<string, string | number | boolean | null | undefined>

/** Decodes what is encoded and leaves a stray "%" alone. */
const decode = (text: string) =>
  text.replace(/(%[0-9a-f]{2})+/gi, run => {
    try {
      return decodeURIComponent(run)
    } catch {
      return run
    }
  })

/**
 * Reads an address of the app. Addresses that come from the server are joined by hand there,
 * so every "?" and "&" separates, doubled or misplaced.
 */
export function parseAddress(address: string): { path: string; query: Query } {
  const [path = '', ...pairs] = address.trim().replace(/^#/, '').split(/[?&]/)
  const query: Query = {}
  for (const pair of pairs) {
    if (!pair) continue
    const [name = '', ...value] = pair.split('=')
    query[decode(name)] = decode(value.join('='))
  }
  return { path, query }
}

export function toQuery(handover: Handover): Query {
  const query: Query = {}
  for (const [name, value] of Object.entries(handover)) {
    if (value !== null && value !== undefined) query[name] = String(value)
  }
  return query
}

export function formatAddress(path: string, query: Query): string {
  const pairs = Object.entries(query).map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(value)}`)
  return `/${path}${pairs.length ? `?${pairs.join('&')}` : ''}`
}

/** The path as the page table names it; "./" and "../" start at the folder of the page that asks. */
export function resolvePath(path: string, from = ''): string {
  if (!path.startsWith('.')) return path.replace(/^\/+/, '')
  const folders = from.split('/').slice(0, -1)
  for (const step of path.split('/')) {
    if (step === '..') folders.pop()
    else if (step !== '.') folders.push(step)
  }
  return folders.join('/')
}
