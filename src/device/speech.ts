import { showToast } from '@/kit'
import { nextOutcome, record, simulate } from './phone'
import { isSimulated } from './platform'

interface Recognition extends EventTarget {
  lang: string
  continuous: boolean
  interimResults: boolean
  start: () => void
  stop: () => void
}

type Results = ArrayLike<ArrayLike<{ transcript: string }>>

const said = {
  找5个人收玉米每天150元: '找5个人收玉米每天150元',
  附近有没有小麦收割机: '附近有没有小麦收割机',
  '出租100亩旱地，5年，每年每亩1000元': '我要出租山东省菏泽市牡丹区100亩旱地出租5年，每年每亩价格1000元',
  '（什么也没说）': '',
}

/**
 * Recognises speech until `stop` is called, which returns the text. `heard` gets the text so far. If the recogniser ends by itself,
 * `ended` gets the text and `stop` returns an empty text. The simulated phone asks for the text after `stop`, because a dialog would
 * interrupt a button that the user holds down.
 */
export function startListening(heard: (text: string) => void = () => {}, ended?: (text: string) => void) {
  record('speech')
  const set = nextOutcome('speech')
  if (set !== undefined) {
    const texts = [set].flat()
    texts.slice(0, -1).forEach(heard)
    return { stop: async () => texts.at(-1) ?? '' }
  }

  const Recogniser = (window as { webkitSpeechRecognition?: new () => Recognition }).webkitSpeechRecognition
  let text = ''
  let fault = Recogniser && isSecureContext ? '' : 'unsupported'
  const recogniser = fault ? undefined : new Recogniser!()
  let stopped = false
  const atEnd = new Promise<void>(resolve => {
    if (!recogniser) return resolve()
    Object.assign(recogniser, { lang: 'zh-CN', continuous: true, interimResults: true })
    recogniser.addEventListener('result', event => {
      text = Array.from((event as Event & { results: Results }).results, result => result[0]!.transcript).join('')
      heard(text)
    })
    recogniser.addEventListener('error', event => (fault = (event as Event & { error: string }).error))
    recogniser.addEventListener('end', () => {
      resolve()
      if (stopped || fault || !ended) return
      ended(text)
      text = ''
    })
    recogniser.start()
  })

  return {
    async stop(): Promise<string> {
      stopped = true
      recogniser?.stop()
      await atEnd
      if (!fault || text) return text
      if (!isSimulated) {
        // Nothing was said, or the button was released at once
        const isSilence = fault === 'no-speech' || fault === 'aborted'
        if (!isSilence) showToast(fault === 'not-allowed' ? '请开启麦克风权限，或打字输入' : '这里不能识别语音，请打字输入')
        return ''
      }
      return simulate('speech', [], '刚才说了什么？', said).then(answer => [answer].flat().at(-1) ?? '')
    },
  }
}
