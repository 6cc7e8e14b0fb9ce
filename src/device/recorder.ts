import { keepFile } from './files'
import { nextOutcome, record } from './phone'

export interface Recording {
  tempFilePath: string
  /** seconds */
  duration: number
}

const rate = 16_000

/** Sound as every phone plays it. */
async function toMp3(samples: Float32Array): Promise<File> {
  const { Mp3Encoder } = await import('@breezystack/lamejs')
  const encoder = new Mp3Encoder(1, rate, 32)
  const whole = Int16Array.from(samples, sample => Math.max(-1, Math.min(1, sample)) * 32767)
  const parts: BlobPart[] = []
  for (let start = 0; start < whole.length; start += 1152) {
    parts.push(new Uint8Array(encoder.encodeBuffer(whole.subarray(start, start + 1152))))
  }
  parts.push(new Uint8Array(encoder.flush()))
  return new File(parts, 'voice.mp3', { type: 'audio/mpeg' })
}

/** What the simulated phone has heard: a soft tone. */
const tone = (seconds: number) => Float32Array.from({ length: seconds * rate }, (_, index) => 0.1 * Math.sin(index * 0.17))

async function samplesOf(sound: Blob): Promise<Float32Array> {
  const context = new OfflineAudioContext(1, 1, rate)
  return (await context.decodeAudioData(await sound.arrayBuffer())).getChannelData(0)
}

/** Records from the microphone until `stop`, which gives the file. */
export async function startRecording() {
  const started = Date.now()
  const seconds = () => Math.max(1, Math.round((Date.now() - started) / 1000))
  const set = nextOutcome('record')
  record('record')
  // Refused, missing, or outside a secure address: the simulated phone records
  const stream = set ? undefined : await navigator.mediaDevices?.getUserMedia({ audio: true }).catch(() => undefined)
  const recorder = stream && new MediaRecorder(stream)
  const parts: Blob[] = []
  recorder?.addEventListener('dataavailable', event => parts.push(event.data))
  recorder?.start()

  return {
    async stop(): Promise<Recording> {
      const duration = set?.seconds ?? seconds()
      if (recorder) {
        await new Promise(resolve => {
          recorder.addEventListener('stop', resolve)
          recorder.stop()
        })
        stream.getTracks().forEach(track => track.stop())
      }
      const samples = recorder ? await samplesOf(new Blob(parts, { type: recorder.mimeType })) : tone(duration)
      return { tempFilePath: keepFile(await toMp3(samples)), duration }
    },
  }
}
