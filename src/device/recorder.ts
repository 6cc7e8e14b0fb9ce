import { keepFile } from './files'
import { nextOutcome, record } from './phone'
import { isSimulated } from './platform'

export interface Recording {
  tempFilePath: string
  /** in full seconds, rounded up */
  duration: number
}

const rate = 16_000

/** MP3 is the format that all phones can play. */
async function toMp3(samples: Float32Array): Promise<File> {
  const { Mp3Encoder } = await import('@breezystack/lamejs')
  const encoder = new Mp3Encoder(1, rate, 32)
  const parts: BlobPart[] = []
  for (let start = 0; start < samples.length; start += 1152) {
    const part = Int16Array.from(samples.subarray(start, start + 1152), sample => Math.max(-1, Math.min(1, sample)) * 32767)
    parts.push(new Uint8Array(encoder.encodeBuffer(part)))
    // Encoding takes seconds on a slow phone, so the page gets a chance to react in between
    if (parts.length % 10 === 0) await new Promise(resolve => setTimeout(resolve))
  }
  parts.push(new Uint8Array(encoder.flush()))
  return new File(parts, 'voice.mp3', { type: 'audio/mpeg' })
}

/** A soft tone as the recording of the simulated phone. */
const tone = (seconds: number) => Float32Array.from({ length: seconds * rate }, (_, index) => 0.1 * Math.sin(index * 0.17))

/** Decodes a recording. Returns undefined if it is too short for that. */
async function samplesOf(sound: Blob): Promise<Float32Array | undefined> {
  const context = new OfflineAudioContext(1, 1, rate)
  const heard = await context.decodeAudioData(await new Response(sound).arrayBuffer()).catch(() => undefined)
  return heard?.getChannelData(0)
}

/**
 * Starts to record. Returns a function that stops and gives the samples, or undefined if the user refuses or the browser has no
 * microphone, for example without HTTPS.
 */
async function openMicrophone() {
  if (!window.MediaRecorder) return undefined
  const stream = await navigator.mediaDevices?.getUserMedia({ audio: true }).catch(() => undefined)
  if (!stream) return undefined
  const recorder = new MediaRecorder(stream)
  const parts: Blob[] = []
  recorder.addEventListener('dataavailable', event => parts.push(event.data))
  recorder.start()
  return async () => {
    await new Promise(resolve => {
      recorder.addEventListener('stop', resolve)
      recorder.stop()
    })
    stream.getTracks().forEach(track => track.stop())
    return samplesOf(new Blob(parts, { type: recorder.mimeType }))
  }
}

/** Starts to record. `stop` returns the recording, or undefined if nothing was recorded. */
export function startRecording() {
  const started = Date.now()
  record('record')
  const set = nextOutcome('record')
  const microphone = set ? undefined : openMicrophone()

  return {
    async stop(): Promise<Recording | undefined> {
      const duration = set?.seconds ?? Math.floor((Date.now() - started) / 1000) + 1
      const stopMicrophone = await microphone
      const samples = stopMicrophone ? await stopMicrophone() : isSimulated ? tone(duration) : undefined
      return samples && { tempFilePath: keepFile(await toMp3(samples)), duration }
    },
  }
}
