import { after, db as database, type Lists, stamp, type Database } from './database'

export interface Approval<T> {
  isWaiting: (record: T) => boolean
  /** why the record is rejected, as its author reads it; empty if it is accepted */
  objection?: (record: T) => string
  decide: (record: T, objection: string) => void
  /** after how many milliseconds the server decides */
  delay?: number
}

/** Default delay of the server's decision. */
export const approvalDelay = 20_000
/** Delay for records that operators decide on in the app, so that they have time to decide first. */
export const operatorDelay = 3 * 60_000

const latestSubmission = new Map<string, symbol>()

/** Submits a record for approval. If no operator has decided after a while, the server decides. */
export function submitForApproval<K extends Lists<'id'>>(name: K, id: string, approval: Approval<Database[K][number]>) {
  const key = `${name}/${id}`
  const submission = Symbol(key)
  latestSubmission.set(key, submission)
  database().submissions = [{ name, id, createTime: stamp() }, ...database().submissions.filter(one => one.id !== id)]
  after(approval.delay ?? approvalDelay, db => {
    // If the record was submitted again meanwhile, a later timer decides
    if (latestSubmission.get(key) !== submission) return
    latestSubmission.delete(key)
    const record = (db[name] as { id: string }[]).find(one => one.id === id) as Database[K][number] | undefined
    if (record && approval.isWaiting(record)) approval.decide(record, approval.objection?.(record) ?? '')
  })
}
