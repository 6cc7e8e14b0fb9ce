/** The server sends a list as an array, as a page with `records`, or not at all. */
export function recordsOf<T>(reply: unknown): T[] {
  const records: unknown = Array.isArray(reply) ? reply : (reply as { records?: unknown } | null | undefined)?.records
  return Array.isArray(records) ? records.filter(one => one !== null && one !== undefined) : []
}
