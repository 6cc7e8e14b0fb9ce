const rate = 16_000

/** Frequencies of a pentatonic scale: any order of its notes sounds pleasant. */
const scale = [523.25, 587.33, 659.25, 783.99, 880, 1046.5]

interface Note {
  pitch: number
  /** seconds from the start */
  start: number
}

/** in seconds: from one note to the next, and until a note has faded */
const beat = 0.28
const noteLength = 0.9

/** Adds one note, which sounds like a music box. */
function addNote(samples: Float32Array, { pitch, start }: Note) {
  const first = Math.round(start * rate)
  for (let at = 0; at < noteLength * rate && first + at < samples.length; at++) {
    const time = at / rate
    const swell = Math.min(1, time / 0.008) * Math.exp(-time * 5)
    const tone = Math.sin(2 * Math.PI * pitch * time) + 0.3 * Math.sin(4 * Math.PI * pitch * time) * Math.exp(-time * 8)
    samples[first + at]! += 0.22 * swell * tone
  }
}

/** The length of a tune with this number of notes. */
export const secondsOf = (notes: number) => (notes - 1) * beat + noteLength

/** A quiet tune as a WAV file. Each note is an index in the scale. */
export function chime(notes: number[]): Blob {
  const samples = new Float32Array(Math.round(secondsOf(notes.length) * rate))
  notes.forEach((note, index) => addNote(samples, { pitch: scale[note % scale.length]!, start: index * beat }))

  const bytes = new Uint8Array(44 + samples.length * 2)
  const file = new DataView(bytes.buffer)
  const name = (at: number, text: string) => bytes.set(new TextEncoder().encode(text), at)
  name(0, 'RIFF')
  file.setUint32(4, bytes.length - 8, true)
  name(8, 'WAVEfmt ')
  file.setUint32(16, 16, true)
  // PCM, mono
  file.setUint16(20, 1, true)
  file.setUint16(22, 1, true)
  file.setUint32(24, rate, true)
  file.setUint32(28, rate * 2, true)
  file.setUint16(32, 2, true)
  file.setUint16(34, 16, true)
  name(36, 'data')
  file.setUint32(40, samples.length * 2, true)
  samples.forEach((sample, index) => file.setInt16(44 + index * 2, Math.max(-1, Math.min(1, sample)) * 32_767, true))
  return new Blob([bytes])
}
