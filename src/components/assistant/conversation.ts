import { computed, getCurrentScope, reactive, ref } from 'vue'
import { askAQuestion, recordList, slrContToSpeech, slrContToSpeechCommand } from '@/api/chatBot'
import { AskedAbout, isQuestion, Opinion, toConversation, type AssistantAnswer, type AssistantQuestion, type ConversationItem } from '@/domain/assistant'
import { showToast, useBeside, usePage } from '@/kit'
import { me } from '@/store/me'
import { useDraft } from '@/utils/draft'
import { Failed, Refused, SignedOut } from '@/utils/outcome'
import { destroyVoice, playVoice } from '@/utils/tools'

/** What goes to the server beside the words. */
export interface Circumstances {
  latitude?: number | ''
  longitude?: number | ''
  type?: AskedAbout | ''
  category?: string
  postFarmWork?: boolean
  /** stored path of the question as it was spoken */
  voicePath?: string
}

/** 32 hexadecimal characters, laid out as a random UUID. */
function newRecordId(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16))
  bytes[6] = (bytes[6]! & 0x0f) | 0x40
  bytes[8] = (bytes[8]! & 0x3f) | 0x80
  return Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('')
}

/** Gets an answer read aloud; only what the person hears is read. */
async function fetchSpeech(answer: AssistantAnswer) {
  const { itemType, cont, slrSesRecId } = answer
  if (itemType === 'command') return slrContToSpeechCommand(answer)
  return ['text', 'yjsw'].includes(itemType) ? slrContToSpeech({ text: cont, slrSesRecId }) : {}
}

/** A question, and what comes of it. */
interface Asked {
  by: string
  question: AssistantQuestion
  answer: Promise<AssistantAnswer | 'refused' | 'failed'>
}

/** Nobody has seen yet what came of them: a panel that is opened later shows them too. */
const unseen = new Set<Asked>()

/**
 * The questions and answers on the screen, and how they come there. `added` runs when a question or an answer was added,
 * `changed` may put other words into an answer before it is shown and spoken.
 */
export function useConversation(added: () => void, changed: (answer: AssistantAnswer, question: string) => void = () => {}) {
  const page = usePage()
  const scope = getCurrentScope()
  const items = ref<ConversationItem[]>([])
  const inputVal = useDraft('assistant')
  const underWay = ref(0)

  const loadHistory = useBeside(async () => {
    const records = await recordList(1)
    // What was asked here stands here already, but for an answer that got lost on its way
    const here = items.value.filter(item => !isQuestion(item) || !item.unanswered || !records.some(({ id }) => id === item.id))
    items.value = [...toConversation(records.filter(one => !here.some(({ id }) => id === one.id))), ...here]
    added()
  })

  let last = { question: '', at: 0 }

  const speak = useBeside(async (answer: AssistantAnswer, asked: typeof last) => {
    // A tap may fetch it late: who has asked something else by then waits for that
    if (asked !== last) return
    const { audioUrl, audioDuration } = await fetchSpeech(answer)
    if (!audioUrl) return
    // The player has to hold the address before the card hears of it, or the card would stop what has just begun
    if (page.inSight()) playVoice(audioUrl)
    Object.assign(answer, { audioUrl, audioDuration })
  })

  async function request(question: string, id: string, circumstances: Circumstances, { pageNo, slrSesRecId }: Partial<AssistantAnswer> = {}) {
    const { latitude, longitude, type, category, postFarmWork, voicePath = '' } = circumstances
    try {
      const answer = await askAQuestion(question, voicePath, id, latitude, longitude, pageNo, pageNo && 1, type, category, '', postFarmWork, slrSesRecId)
      const fresh: AssistantAnswer = reactive({ ...answer, goodStatus: Opinion.none, badStatus: Opinion.none, isPush: 1 })
      changed(fresh, question)
      return fresh
    } catch (error) {
      // After a new login it may be asked again
      if (error instanceof SignedOut) return 'failed'
      if (error instanceof Refused) return 'refused'
      if (!(error instanceof Failed)) throw error
      showToast('暂无网络连接')
      return 'failed'
    }
  }

  async function waitFor<T>(answer: Promise<T>) {
    underWay.value++
    try {
      return await answer
    } finally {
      underWay.value--
    }
  }

  /** Adds the question at once and the answer when it comes. */
  async function show(asked: Asked) {
    const { question } = asked
    items.value.push(question)
    added()
    const answer = await waitFor(asked.answer)
    if (!scope?.active) return answer
    unseen.delete(asked)
    if (typeof answer === 'string') question.unanswered = true
    // Who has deleted the question wants no answer
    else if (items.value.includes(question)) items.value.push(answer)
    added()
    return answer
  }
  for (const asked of unseen) if (asked.by === me.id) void show(asked)

  /** Tells what has come of the question. */
  async function ask(question: string, circumstances: Circumstances = {}) {
    // The second half of a double tap asks nothing new
    if (question === last.question && Date.now() - last.at < 500) return 'repeated'
    last = { question, at: Date.now() }
    // Words that came back there may be said again instead
    if (inputVal.value === question) inputVal.value = ''
    const id = newRecordId()
    const problemType = circumstances.type === AskedAbout.photo ? 'yjsw' : ''
    const asked: Asked = {
      by: me.id,
      question: reactive({ type: 1, cont: question, id, problemType }),
      answer: request(question, id, circumstances),
    }
    unseen.add(asked)
    const answer = await show(asked)
    if (typeof answer === 'string') {
      // What failed may be asked again at once; its words stand in the input
      last.at = 0
      if (answer === 'failed' && !problemType) inputVal.value ||= question
      return answer
    }
    void speak(answer, last)
    return 'answered'
  }

  const searching = new Set<AssistantAnswer>()

  /** Puts other finds into the answer that asked for them. */
  async function findAgain(answer: AssistantAnswer, circumstances: Circumstances) {
    if (searching.has(answer)) return
    searching.add(answer)
    destroyVoice()
    const { problem = '', slrSesRecId } = answer
    const pageNo = (answer.pageNo ?? 1) + 1
    const next = await waitFor(request(problem, newRecordId(), circumstances, { pageNo, slrSesRecId })).finally(() => searching.delete(answer))
    if (typeof next === 'string') return
    Object.assign(answer, { command: next.command, cont: next.cont, pageNo })
    void speak(answer, last)
  }

  const remove = (id: string) => {
    items.value = items.value.filter(one => one.id !== id && (isQuestion(one) || one.slrSesRecId !== id))
  }

  return { items, inputVal, waits: computed(() => underWay.value > 0), loadHistory, ask, findAgain, remove }
}

export type Conversation = ReturnType<typeof useConversation>

/** Kinds of finds of which there may be more. */
const searched = ['农资', '农机', '农人', '农活']
export const canFindAgain = (item: ConversationItem) => {
  const commands = isQuestion(item) ? undefined : item.command
  return commands?.length === 1 && searched.includes(commands[0]!.commandType) && Boolean(commands[0]!.dataList?.length)
}
