// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { SpeechCode, stopListening, voiceToText, type SpeechEvent } from './assistantSpeech'

/** A fake of the browser's speech recogniser. */
class Recogniser extends EventTarget {
  static last: Recogniser
  start = () => void (Recogniser.last = this)
  stop = () => this.end()
  hear = (transcript: string) => this.dispatchEvent(Object.assign(new Event('result'), { results: [[{ transcript }]] }))
  end = () => this.dispatchEvent(new Event('end'))
}

function listen() {
  vi.stubGlobal('isSecureContext', true)
  vi.stubGlobal('webkitSpeechRecognition', Recogniser)
  const events: SpeechEvent[] = []
  voiceToText(event => events.push(event))
  return { events, recogniser: Recogniser.last }
}

test('the text arrives once, after the recogniser was stopped', async () => {
  const { events, recogniser } = listen()
  recogniser.hear('小麦')
  recogniser.hear('小麦浇水')
  await stopListening()
  await stopListening()
  expect(events.map(one => one.code)).toEqual([
    SpeechCode.listening, SpeechCode.partialText, SpeechCode.partialText, SpeechCode.stopped, SpeechCode.finished, SpeechCode.text,
  ])
  expect(events.at(-1)!.msg).toBe('小麦浇水')
})

test('if the recogniser ends by itself, the text arrives at once, and not again', async () => {
  const { events, recogniser } = listen()
  recogniser.hear('小麦')
  recogniser.end()
  await stopListening()
  expect(events.map(one => one.code)).toEqual([
    SpeechCode.listening, SpeechCode.partialText, SpeechCode.finished, SpeechCode.text, SpeechCode.stopped, SpeechCode.finished,
  ])
})
