import { chinaTime } from '@/domain/time'
import { showActionSheet, showModal } from '@/kit'
import { Failed, Refused } from '@/kit/outcome'
import { me } from '@/store/me'
import { useDraft } from './draft'

/** The requests of attempts that run or have got no answer. Each can be ended, once it's known what has become of it. */
const requests = new Map<string, 'running' | Failed['endRequest']>()

/** After this time, in ms, the same content means a new order or post. */
const attemptLifetime = 86_400_000

/** A phone's clock may differ from the server's by this much, in minutes. */
const clockError = 5

/** Whether a record was created after the first attempt: an older one with the same text doesn't count, one without a time does. */
export type IsNew = (record: { createTime?: string }) => boolean

/** What an earlier attempt has created on the server. */
export interface Arrived<T> {
  /** stands for the lost answer */
  answer: T
  /** its terms, one a line, which users read if they have changed them since */
  terms: string
  /** missing if it can't be withdrawn */
  withdraw?: () => Promise<unknown>
  /** There can't be another one beside it. */
  isOnlyOne?: boolean
}

const replace = '撤回上次的，提交这次的'
const sendBoth = '上次的留着，这次的也提交'

/** Tells users that an earlier version stands. Goes on only if they want to send the new one, too. */
export async function askAboutEarlier({ terms, withdraw, isOnlyOne }: Arrived<unknown>) {
  const title = '上次提交其实成功了'
  const choices = [...withdraw ? [replace] : [], ...isOnlyOne ? [] : [sendBoth]]
  const choice = choices.length
    ? choices[await showActionSheet(choices, title, terms)]
    : void await showModal({ title, message: terms, confirmText: '知道了', cancelText: '' })
  if (!choice) throw new Refused('An earlier version stands')
  if (choice === replace) await withdraw!()
}

/**
 * Creates a record on the server. If the answer gets lost, the user tries again, and the record may be there already; `idempotencyKey.ts` tells
 * why its key is not enough. So `find` looks for what earlier attempts have `sent`. If the user has changed nothing since, what it finds stands
 * for the lost answer. `name` tells the form, not its content.
 */
export async function sendOnce<S, T>(
  name: string, sent: S, send: () => Promise<T>, find: (sent: S, isNew: IsNew) => Promise<Arrived<T> | undefined>,
): Promise<T> {
  const writer = me.id
  const keyOf = (attempt: string) => `${writer} ${name} ${attempt}`
  // Kept like a draft, because a phone may end the app before the answer arrives: what was sent without an answer, as JSON, and when first
  const draft = useDraft(`unanswered ${name}`, writer)
  const unanswered = (): Record<string, number> => Object.fromEntries(
    Object.entries<number>(JSON.parse(draft.value || '{}')).filter(([, firstSent]) => Date.now() - firstSent < attemptLifetime))
  function note(attempt: string, firstSent?: number) {
    const all = JSON.stringify({ ...unanswered(), [attempt]: firstSent })
    draft.value = all === '{}' ? '' : all
  }
  function settle(attempt: string) {
    note(attempt)
    requests.delete(keyOf(attempt))
  }

  const current = JSON.stringify(sent)
  const earlier = unanswered()
  for (const attempt of new Set([current, ...Object.keys(earlier)])) {
    const firstSent = earlier[attempt]
    const request = requests.get(keyOf(attempt))
    if (!firstSent || request === 'running') continue
    const arrived = await find(JSON.parse(attempt), ({ createTime }) =>
      chinaTime(createTime).isAfter(chinaTime(firstSent).subtract(clockError, 'minute')))
    if (arrived && attempt !== current) await askAboutEarlier(arrived)
    if (arrived) request?.()
    settle(attempt)
    if (arrived && attempt === current) return arrived.answer
  }

  note(current, earlier[current] ?? Date.now())
  requests.set(keyOf(current), 'running')
  try {
    const answer = await send()
    settle(current)
    return answer
  } catch (error) {
    requests.set(keyOf(current), error instanceof Failed ? error.endRequest : undefined)
    if (error instanceof Refused) settle(current)
    throw error
  }
}
