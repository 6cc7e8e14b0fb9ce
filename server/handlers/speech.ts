import { chime, secondsOf } from '../core/chime'
import { onPublic } from '../core/on'
import type { Database } from '../core/database'

/** The demo server can't speak: it answers with a tune whose length depends on that of the text. */
function toSpeech(db: Database, text: unknown) {
  const words = String(text ?? '').replace(/<[^<>]*>|\s/g, '')
  if (!words) return { audioUrl: '', audioDuration: 0 }
  const notes = Math.min(24, 3 + Math.ceil(words.length / 5))
  const path = `/speech/${notes}.wav`
  if (!db.files.has(path)) {
    db.files.set(path, { type: 'audio/wav', content: chime(Array.from({ length: notes }, (_, index) => (index * 2 + (index % 3)) % 6)) })
  }
  return { audioUrl: `/voices${path}`, audioDuration: Math.ceil(secondsOf(notes)) }
}

onPublic('POST chatBot/slrContToSpeech', ({ data, db }) => toSpeech(db, data.text))
onPublic('POST chatBot/slrContToSpeechCommand', ({ data, db }) => toSpeech(db, data.cont))
