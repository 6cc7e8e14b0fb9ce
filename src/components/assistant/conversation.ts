/*
 * The assistant has three screens: chart-bot/zpop-item.vue (the main one), plainConversation.vue (without photos and quick questions)
 * and fields.vue (full-screen, with a big picture of the assistant). In all of them a question goes the same way:
 * 1. The user types or speaks the question: in composer.vue, or in fields.vue itself.
 * 2. The screen passes the question to `ask` in this file.
 * 3. `ask` sends it to the server, and adds the question and later its answer to `items`.
 * 4. messageList.vue draws `items`. For each answer, answers/chart-item-base.vue chooses the card that fits its `itemType`.
 */
import { computed, getCurrentScope, reactive, ref, shallowRef } from 'vue'
import { askAQuestion, recordList, slrContToSpeech, slrContToSpeechCommand } from '@/api/chatBot'
import { AskedAbout, isQuestion, offerToPublish, Opinion, toConversation, withText, type AssistantAnswer, type AssistantQuestion, type ConversationItem } from '@/domain/assistant'
import { showToast, useRetryOnTap, usePage } from '@/kit'
import { Failed, Refused, LoginRequired } from '@/kit/outcome'
import { me } from '@/store/me'
import { useDraft } from '@/utils/draft'
import { withServerName } from '@/utils/stored'
import { destroyVoice, playVoice } from '@/utils/tools'
import { typingTime } from './answers/typing'

/** What is sent to the server along with the text of a question. */
export interface QuestionContext {
  latitude?: number | ''
  longitude?: number | ''
  type?: AskedAbout | ''
  category?: string
  postFarmWork?: boolean
  /** stored path of the recording, if the question was spoken */
  voicePath?: string
}

/** Random UUID without dashes. `crypto.randomUUID` doesn't exist on pages served over plain HTTP. */
function newRecordId(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16))
  bytes[6] = (bytes[6]! & 0x0f) | 0x40
  bytes[8] = (bytes[8]! & 0x3f) | 0x80
  return Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('')
}

/** Loads the audio of an answer. Only texts and commands have audio. */
async function fetchSpeech(answer: AssistantAnswer) {
  const { itemType, cont, slrSesRecId } = answer
  if (itemType === 'command') return slrContToSpeechCommand(answer)
  return ['text', 'yjsw'].includes(itemType) ? slrContToSpeech({ text: cont, slrSesRecId }) : {}
}

interface PendingQuestion {
  userId: string
  question: AssistantQuestion
  answer: Promise<AssistantAnswer | 'refused' | 'failed'>
}

const inputDraft = 'assistant'

/** Puts a question that was not sent back into the input of its user, who may have logged out meanwhile. A newer text there stays. */
export function returnToInput(question: string, userId: string) {
  useDraft(inputDraft, userId).value ||= question
}

/** Questions whose answers no panel has shown yet. They outlive a closed panel, and the next panel shows them. */
const pendingQuestions = new Set<PendingQuestion>()

/** The search behind each answer: "再次寻找" asks for its next page with the same data, as the server sorts by the position. */
const searches = new WeakMap<AssistantAnswer, { context: QuestionContext; pageNo: number }>()

/**
 * State of one conversation with the assistant. `onAdded` runs after a question or an answer was added to `items`;
 * `adjustAnswer` may change an answer before it is shown and spoken.
 */
export function useConversation(onAdded: () => void, adjustAnswer: (answer: AssistantAnswer, question: string) => void = () => {}) {
  const page = usePage()
  const scope = getCurrentScope()
  const items = ref<ConversationItem[]>([])
  const inputVal = useDraft(inputDraft)
  const runningRequests = ref(0)
  /** The newest answer for `liveText`, once it is written out. Answers from the history are no news. */
  const news = shallowRef<{ id?: string; text: string }>()
  function tell({ id, itemType, cont }: AssistantAnswer) {
    const text = itemType === 'others' ? offerToPublish : (cont ?? '').replace(/<[^<>]*>/g, '')
    page.later(typingTime(text), () => (news.value = { id, text }))
  }

  const loadHistory = useRetryOnTap(async () => {
    const records = await recordList(1)
    const storedIds = records.map(({ id }) => id)
    // A question shown as unanswered may have an answer on the server, whose response got lost. Take both from the history
    const shown = items.value.filter(item => !isQuestion(item) || !item.unanswered || !storedIds.includes(item.id))
    const shownIds = shown.map(({ id }) => id)
    items.value = [...toConversation(records.filter(({ id }) => !shownIds.includes(id))), ...shown]
    onAdded()
  })

  let lastAsked = { question: '', at: 0 }

  const speak = useRetryOnTap(async (answer: AssistantAnswer, asked: typeof lastAsked) => {
    // After a network error this runs again on a later tap; by then the user may have asked something else
    if (asked !== lastAsked) return
    const { audioUrl: address, audioDuration } = await fetchSpeech(answer)
    const audioUrl = withServerName(address)
    if (!audioUrl) return
    // Play before the answer gets its `audioUrl`: the text card plays a new url itself, unless the player already has it
    if (page.isVisible()) playVoice(audioUrl)
    Object.assign(answer, { audioUrl, audioDuration })
  })

  async function request(question: string, id: string, context: QuestionContext, pageNo?: number) {
    const { latitude, longitude, type, category, postFarmWork, voicePath = '' } = context
    const isSearchAgain = pageNo && 1
    try {
      const reply = await askAQuestion(question, voicePath, id, latitude, longitude, pageNo, isSearchAgain, type, category, '', postFarmWork)
      const answer: AssistantAnswer = reactive({ ...withText(reply), goodStatus: Opinion.none, badStatus: Opinion.none, isPush: 1 })
      adjustAnswer(answer, question)
      searches.set(answer, { context: { ...context, voicePath: '' }, pageNo: 1 })
      return answer
    } catch (error) {
      // The user can ask again after a new login
      if (error instanceof LoginRequired) return 'failed'
      if (error instanceof Refused) return 'refused'
      if (!(error instanceof Failed)) throw error
      showToast('暂无网络连接')
      return 'failed'
    }
  }

  async function countWhileRunning<T>(running: Promise<T>) {
    runningRequests.value++
    try {
      return await running
    } finally {
      runningRequests.value--
    }
  }

  /** Adds the question to the list at once, and the answer when it arrives. */
  async function show(pending: PendingQuestion) {
    const { question } = pending
    items.value.push(question)
    onAdded()
    const answer = await countWhileRunning(pending.answer)
    const isPanelClosed = !scope?.active
    if (isPanelClosed) return answer
    pendingQuestions.delete(pending)
    const isDeleted = !items.value.includes(question)
    if (typeof answer === 'string') question.unanswered = true
    else if (!isDeleted) {
      items.value.push(answer)
      tell(answer)
    }
    onAdded()
    return answer
  }
  for (const pending of pendingQuestions) if (pending.userId === me.id) void show(pending)

  /** Sends a question to the server and says how that went. */
  async function ask(question: string, context: QuestionContext = {}) {
    const isDoubleTap = question === lastAsked.question && Date.now() - lastAsked.at < 500
    if (isDoubleTap) return 'repeated'
    lastAsked = { question, at: Date.now() }
    // A failed question went back into the input; the user may have spoken it again instead of sending it from there
    if (inputVal.value === question) inputVal.value = ''
    const id = newRecordId()
    const problemType = context.type === AskedAbout.photo ? 'yjsw' : ''
    const pending: PendingQuestion = {
      userId: me.id,
      question: reactive({ type: 1, cont: question, id, problemType }),
      answer: request(question, id, context),
    }
    pendingQuestions.add(pending)
    const answer = await show(pending)
    if (typeof answer === 'string') {
      // A retry is no double tap
      lastAsked.at = 0
      if (answer === 'failed' && !problemType) returnToInput(question, pending.userId)
      return answer
    }
    void speak(answer, lastAsked)
    return 'answered'
  }

  const searching = new Set<AssistantAnswer>()

  /** Replaces the records in an answer with the next page of the same search. `here` is for answers from the history. */
  async function findAgain(answer: AssistantAnswer, here: QuestionContext) {
    if (searching.has(answer)) return
    searching.add(answer)
    destroyVoice()
    const { context, pageNo } = searches.get(answer) ?? { context: here, pageNo: 1 }
    const next = await countWhileRunning(request(answer.problem ?? '', newRecordId(), context, pageNo + 1)).finally(() => searching.delete(answer))
    if (typeof next === 'string') return
    searches.set(answer, { context, pageNo: pageNo + 1 })
    Object.assign(answer, { command: next.command, cont: next.cont })
    tell(next)
    void speak(answer, lastAsked)
  }

  /** Takes a question and its answer off the screen; the card has already deleted them on the server. */
  const remove = (id: string) => {
    items.value = items.value.filter(one => one.id !== id && (isQuestion(one) || one.slrSesRecId !== id))
  }

  return { items, news, inputVal, isWaiting: computed(() => runningRequests.value > 0), loadHistory, ask, findAgain, remove }
}

export type Conversation = ReturnType<typeof useConversation>
