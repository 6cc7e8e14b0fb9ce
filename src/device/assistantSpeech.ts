import { startListening } from './speech'

/** Events of the speech recogniser, with its own numbers. */
export const SpeechCode = { listening: 1001, finished: 1006, stopped: 1007, text: 1009, partialText: 1010 } as const

export interface SpeechEvent {
  code: typeof SpeechCode[keyof typeof SpeechCode]
  msg: string
}

let stop = async () => {}

/** Listens to one question. The text arrives after the event `stopped`, or without that event if the recogniser ends by itself. */
export function voiceToText(report: (event: SpeechEvent) => void) {
  const tell = (code: SpeechEvent['code'], msg = '') => report({ code, msg })
  const finish = (text: string) => {
    tell(SpeechCode.finished)
    if (text) tell(SpeechCode.text, text)
  }
  const listening = startListening(text => tell(SpeechCode.partialText, text), finish)
  stop = async () => {
    tell(SpeechCode.stopped)
    finish(await listening.stop())
  }
  tell(SpeechCode.listening)
}

export async function stopListening() {
  const end = stop
  stop = async () => {}
  await end()
}
