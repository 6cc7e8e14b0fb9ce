/** Operations answer a list as such, as the records of a page, or not at all: then it is empty. */
export function recordsOf<T>(reply: unknown): T[] {
  const records: unknown = Array.isArray(reply) ? reply : (reply as { records?: unknown } | null | undefined)?.records
  return Array.isArray(records) ? records.filter(one => one !== null && one !== undefined) : []
}
