import { createHash, randomUUID } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import type { Fields } from './readFields'

/** Reads the fields of all operations from their types. That takes seconds, so the result is kept until a file in `src/domain` changes. */
async function findFields(): Promise<Record<string, Fields>> {
  const types = readdirSync('src/domain', { recursive: true, encoding: 'utf8' }).filter(name => name.endsWith('.ts'))
  const hash = createHash('sha256')
  for (const file of ['server/core/readFields.ts', ...types.map(name => `src/domain/${name}`)]) hash.update(readFileSync(file))
  const version = hash.digest('hex')
  const keptFile = 'node_modules/.fields.json'
  const kept = existsSync(keptFile) && JSON.parse(readFileSync(keptFile, 'utf8'))
  if (kept.version === version) return kept.fields

  const { readFields } = await import('./readFields')
  const fields = readFields()
  try {
    // Renamed when complete, because several servers may start at once
    const draft = `${keptFile}-${randomUUID()}`
    writeFileSync(draft, JSON.stringify({ version, fields }))
    renameSync(draft, keptFile)
  } catch {
    // The folder can't be written: the types are read again at the next start
  }
  return fields
}

/** What each operation takes and answers, by method and path. */
export const knownFields = await findFields()

/** Keys that are ids, codes or dates are no names of fields. */
const isFieldName = (key: string) => /^[A-Za-z_$][\w$]*$/.test(key)

function withOnly(names: string[], value: unknown): unknown {
  if (Array.isArray(value)) return value.map(one => withOnly(names, one))
  if (typeof value !== 'object' || !value || Object.getPrototypeOf(value) !== Object.prototype) return value
  return Object.fromEntries(Object.entries(value)
    .filter(([name]) => names.includes(name) || !isFieldName(name))
    .map(([name, one]) => [name, withOnly(names, one)]))
}

/** The data of a request, without fields that the platform's server doesn't know. The log names them, as nothing else says why a new field gets lost. */
export function withTakenFields<T>(key: string, data: T) {
  const { takes } = knownFields[key]!
  const unknown = Object.keys(data ?? {}).filter(name => isFieldName(name) && !takes.includes(name))
  if (unknown.length) console.info(`${key} has no field ${unknown.join(', ')} in src/domain/operations`)
  return withOnly(takes, data) as T
}

/** An answer, without what only our server notes in its records. */
export const withAnsweredFields = <T>(key: string, answer: T) => withOnly(knownFields[key]!.answers, answer) as T
