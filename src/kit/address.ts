export type Query = Record<string, string>
/** Values that a page passes to the next one. They arrive as texts; `null` and `undefined` are left out. */
export type Handover = Record<string, string | number | boolean | null | undefined>

/** Like `decodeURIComponent`, but leaves a stray "%" as it is. */
const decode = (text: string) =>
  text.replace(/(%[0-9a-f]{2})+/gi, run => {
    try {
      return decodeURIComponent(run)
    } catch {
      return run
    }
  })

/** Parameters that hold ids, several of them joined by ",", or a code. */
const isCode = /^(?:\w*[iI]d|infoNo|createBy|type|resourceType)$/

/** Messengers take the words behind a link for a part of it ("…?id=1880000000000000009，明早来"). */
const withoutWords = (value: string) => /^[\w-]+(?:,[\w-]+)*/.exec(value)?.[0] ?? value

/**
 * Splits an address into the path, as it stands in the page table, and the query.
 * Some addresses from the server are joined wrongly, so doubled or misplaced "?" and "&" are accepted, too, and "&amp;" from web pages.
 */
export function parseAddress(address: string): { path: string; query: Query } {
  const [path = '', ...pairs] = address.trim().replace(/^#?\/*/, '').split(/[?&](?:amp;)?/)
  const query: Query = {}
  for (const pair of pairs) {
    if (!pair) continue
    const [name = '', ...rest] = pair.split('=')
    const value = decode(rest.join('='))
    query[decode(name)] = isCode.test(name) ? withoutWords(value) : value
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
