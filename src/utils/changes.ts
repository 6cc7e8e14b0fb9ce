import { fieldsWith } from '@/domain/fields'
import { showToast } from '@/kit'
import { Refused } from '@/kit/outcome'
import { holdsNothing } from '@/kit/records'

type Fields = Record<string, unknown>
/** A record under the same names as the form, as the server sends it. */
type Stored<F> = { [N in keyof F]?: unknown }
/** A record in the list of another one. A new one has no id yet. */
type Item = Fields & { id?: string }

// Fields turn numbers into texts
const isSame = (one: unknown, other: unknown) => String(one ?? '') === String(other ?? '')

/** What the user has added, removed or changed, and what others have added or removed since. */
function mergeList(loaded: Item[], entered: Item[], now: Item[]): Item[] {
  const sameIn = (list: Item[], { id }: Item) => list.find(one => id && one.id === id)
  return [
    ...entered.filter(one => sameIn(now, one) || !sameIn(loaded, one))
      .map(one => ({ ...sameIn(now, one), ...withChanges(sameIn(loaded, one) ?? {}, one, sameIn(now, one) ?? {}) })),
    ...now.filter(one => one.id && !sameIn(loaded, one) && !sameIn(entered, one)),
  ]
}

/**
 * Returns the `entered` fields of a form. Those that the user hasn't changed since the record was `loaded` get the value that the server
 * has `now`. Lists are merged: one phone can change the price of a specification, and another one the stock of the next.
 */
export function withChanges<F extends object>(loaded: Stored<F>, entered: F, now: Stored<F>): F {
  const [before, written, current] = [loaded, entered, now] as Fields[]
  const isChanged = (name: string) => name in entered && !isSame(before![name], written![name])
  return Object.fromEntries(Object.entries(entered).map(([name, value]) => {
    if (Array.isArray(value)) return [name, mergeList(before![name] as Item[] ?? [], value, current![name] as Item[] ?? [])]
    return [name, fieldsWith(name).some(isChanged) ? value : current![name]]
  })) as F
}

/**
 * For a form that edits a stored record. Others may change the record while the form is open: the user's second phone, a customer, the
 * platform. So the returned function reads it again, and sends it with nothing but the user's changes. `written` returns what is in the
 * form, under the names of the record's fields. If the form is filled in later, or for another record, call `noteLoaded` then.
 */
export function changeSaver<F extends object>(written: () => F) {
  let known: Stored<F>[] = [written()]

  async function save<Answer>(read: (entered: F) => Promise<Stored<F> | undefined>, send: (record: F) => Promise<Answer>): Promise<Answer> {
    // The user may go on typing, or open the form for another record, before the answers arrive
    const entered = written()
    const loaded = known
    const now = await read(entered)
    if (!now || holdsNothing(now)) {
      showToast('这条信息已被删除')
      throw new Refused()
    }
    let record = now
    for (const before of loaded) record = withChanges(before, entered, record)
    // If the answer gets lost, the server may have these values: then it's a change, too, if the user restores the old ones
    loaded.push(entered)
    const answer = await send(record as F)
    loaded.splice(0, loaded.length - 1)
    return answer
  }
  return Object.assign(save, {
    noteLoaded: (loaded: Stored<F> = written()) => void (known = [loaded]),
  })
}
