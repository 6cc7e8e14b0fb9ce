/** Names of fields, with spaces between them. Lists of names are joined with a template: `${machine} distance`. */
type Names = string

interface Fields {
  takes?: Names
  answers?: Names
}

interface KnownFields {
  takes: Set<string>
  answers: Set<string>
}

const operations = new Map<string, KnownFields>()

const setOf = (names: Names) => new Set(names.split(/\s+/).filter(Boolean))

/**
 * Says which fields the platform's server takes and answers, by operation ("GET path/of/it") or by kind of socket ("SOCKET chatWebSocket").
 * The names hold for records inside records, too; those of paged lists are always known. Nobody here can change that server, so a name is only added when it has the field.
 */
export function protocol(fields: Record<string, Fields>) {
  for (const [key, { takes, answers }] of Object.entries(fields)) {
    if (operations.has(key)) throw new Error(`The fields of "${key}" are given twice`)
    operations.set(key, { takes: setOf(`${takes ?? ''} pageNo pageSize`), answers: setOf(`${answers ?? ''} records total pages`) })
  }
}

export const isInProtocol = (key: string) => operations.has(key)

/** Keys that are ids, codes or dates are no names of fields. */
const isFieldName = (key: string) => /^[A-Za-z_$][\w$]*$/.test(key)

function withOnly(names: Set<string>, value: unknown): unknown {
  if (Array.isArray(value)) return value.map(one => withOnly(names, one))
  if (typeof value !== 'object' || !value || Object.getPrototypeOf(value) !== Object.prototype) return value
  return Object.fromEntries(Object.entries(value)
    .filter(([name]) => names.has(name) || !isFieldName(name))
    .map(([name, one]) => [name, withOnly(names, one)]))
}

/** The data of a request, without fields that the platform's server doesn't know. The log names them, as nothing else says why a new field gets lost. */
export function withTakenFields<T>(key: string, data: T) {
  const { takes } = operations.get(key)!
  const unknown = Object.keys(data ?? {}).filter(name => isFieldName(name) && !takes.has(name))
  if (unknown.length) console.info(`${key} has no field ${unknown.join(', ')} in server/protocol`)
  return withOnly(takes, data) as T
}

/** An answer, without what only our server notes in its records. */
export const withAnsweredFields = <T>(key: string, answer: T) => withOnly(operations.get(key)!.answers, answer) as T
