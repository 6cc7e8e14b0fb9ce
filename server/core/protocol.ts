import type { Answered, OperationKey, Taken } from '../../src/domain/operation'

/** Names of fields, with spaces between them. Lists of names are joined with a template: `${machine} distance`. */
interface Lists {
  takes?: string
  answers?: string
}

type Line<Text extends string> = Text extends `${infer First}\n${infer Rest}` ? First | Line<Rest> : Text
type Word<Text extends string, Found = never> = Text extends `${infer First} ${infer Rest}` ? Word<Rest, Found | First> : Found | Text
type Listed<Text> = Text extends string ? Exclude<Word<Line<Text>>, ''> : never

/** `Below[depth]` is the next depth. Ends the recursion through nested records. */
type Below = [never, 0, 1, 2, 3]
/** The names of all fields in a record and in the records inside it; "*" stands for any name. */
type FieldIn<T, Depth extends number = 4> =
  [Depth] extends [never] ? never
    : T extends readonly (infer One)[] ? FieldIn<One, Depth>
      : T extends Blob ? never
        : T extends object ? { [Name in keyof T & string]-?: string extends Name ? '*' : (Name extends `${number}` ? never : Name) | FieldIn<T[Name], Below[Depth]> }[keyof T & string]
          : never

/** Paged lists always have these. */
type PageField = 'pageNo' | 'pageSize' | 'records' | 'total' | 'pages'

/** Accepts a list that names just the needed fields. For any other the error says which names are missing or unknown. */
type Check<Needed, Text, Missing = Exclude<Needed, Listed<Text> | '*'>, Unknown = '*' extends Needed ? never : Exclude<Listed<Text>, Needed>> =
  [Missing, Unknown] extends [never, never] ? unknown : { missing: Missing; unknown: Unknown }
/** A list without names can be left out. */
type Checked<Needed, Name extends keyof Lists, Given extends Lists> =
  [Needed] extends [never] ? { [One in Name]?: Check<never, Given[One]> } : { [One in Name]: Check<Needed, Given[One]> }
type Takes<Key extends OperationKey> = Taken<Key> extends string ? 'text' : Exclude<FieldIn<Taken<Key>>, PageField>
type Answers<Key extends OperationKey> = Exclude<FieldIn<Answered<Key>>, PageField>

interface KnownFields {
  takes: Set<string>
  answers: Set<string>
}

const operations = new Map<string, KnownFields>()

const setOf = (names: string) => new Set(names.split(/\s+/).filter(Boolean))

/**
 * Says which fields the platform's server takes and answers. The names hold for records inside records, too; those of paged lists are always known.
 * They have to be those of the operation's types: a name that is missing or unknown doesn't compile.
 */
export function protocol<Key extends OperationKey, const Given extends Lists>(
  key: Key,
  given: Given & Checked<Takes<Key>, 'takes', Given> & Checked<Answers<Key>, 'answers', Given>,
) {
  const { takes = '', answers = '' }: Lists = given
  if (operations.has(key)) throw new Error(`The fields of "${key}" are given twice`)
  operations.set(key, { takes: setOf(`${takes} pageNo pageSize`), answers: setOf(`${answers} records total pages`) })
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
