import { chime, secondsOf } from '../core/chime'
import { onOpen } from '../core/on'
import type { Village } from '../core/village'

/** No voice speaks here: a tune stands for it, longer for a longer text. Texts of one length share their tune. */
function speak(db: Village, text: unknown) {
  const words = String(text ?? '').replace(/<[^<>]*>|\s/g, '')
  if (!words) return { audioUrl: '', audioDuration: 0 }
  const notes = Math.min(24, 3 + Math.ceil(words.length / 5))
  const path = `/speech/${notes}.wav`
  if (!db.files.has(path)) {
    db.files.set(path, { type: 'audio/wav', content: chime(Array.from({ length: notes }, (_, index) => (index * 2 + (index % 3)) % 6)) })
  }
  return { audioUrl: `/voices${path}`, audioDuration: Math.ceil(secondsOf(notes)) }
}

onOpen('POST chatBot/slrContToSpeech', ({ data, db }) => speak(db, data.text))
onOpen('POST chatBot/slrContToSpeechCommand', ({ data, db }) => speak(db, data.cont))
