/** The server sends a list as an array, as a page with `records`, or not at all. */
export function recordsOf<T>(reply: unknown): T[] {
  const records: unknown = Array.isArray(reply) ? reply : (reply as { records?: unknown } | null | undefined)?.records
  return Array.isArray(records) ? records.filter(one => one !== null && one !== undefined) : []
}

/** The server answers a missing record with nothing, an empty list, or only the envelope. */
export function holdsNothing(value: unknown) {
  if (typeof value !== 'object' || value === null) return true
  return Array.isArray(value) ? !value.length : !Object.keys(value).length || ('success' in value && 'code' in value)
}
