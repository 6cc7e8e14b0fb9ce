import { keepQuiet } from '@/kit/missingCode'
import { timeOut } from '@/utils/request'
import { keepFile } from './files'
import { nextOutcome, record } from './phone'
import { isSimulated } from './platform'

export interface Recording {
  tempFilePath: string
  /** in full seconds, rounded up */
  duration: number
}

const rate = 16_000

/** WAV needs no encoder, so a recording is kept even if the network is gone. */
function toWav(samples: Int16Array<ArrayBuffer>) {
  // Numbers with the texts "RIFF", "WAVE", "fmt " and "data" in between: PCM, one channel, 2 bytes for each sample
  const header = [0x46464952, 36 + samples.byteLength, 0x45564157, 0x20746D66, 16, 0x10001, rate, 2 * rate, 0x100002, 0x61746164, samples.byteLength]
  return new File([Uint32Array.from(header), samples], 'voice.wav', { type: 'audio/wav' })
}

/** MP3 is eight times smaller. Returns undefined if the encoder can't be loaded. */
async function toMp3(samples: Int16Array<ArrayBuffer>): Promise<File | undefined> {
  const tooLate = new Promise<undefined>(resolve => setTimeout(resolve, timeOut))
  const loaded = await Promise.race([import('@breezystack/lamejs').catch(keepQuiet), tooLate])
  if (!loaded) return undefined
  const encoder = new loaded.Mp3Encoder(1, rate, 32)
  const parts: BlobPart[] = []
  for (let start = 0; start < samples.length; start += 1152) {
    parts.push(new Uint8Array(encoder.encodeBuffer(samples.subarray(start, start + 1152))))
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
  // Some browsers never finish decoding nothing
  if (!sound.size) return undefined
  const context = new OfflineAudioContext(1, 1, rate)
  const heard = await context.decodeAudioData(await new Response(sound).arrayBuffer()).catch(() => undefined)
  return heard?.getChannelData(0)
}

/**
 * Starts to record. Returns a function that stops and gives the samples, or undefined if the user refuses or the browser has no
 * microphone, for example without HTTPS.
 */
async function openMicrophone(onLost: () => void) {
  if (!window.MediaRecorder) return undefined
  const stream = await navigator.mediaDevices?.getUserMedia({ audio: true }).catch(() => undefined)
  if (!stream) return undefined
  for (const track of stream.getTracks()) track.addEventListener('ended', onLost)
  const recorder = new MediaRecorder(stream)
  const parts: Blob[] = []
  recorder.addEventListener('dataavailable', event => parts.push(event.data))
  const ended = new Promise(resolve => recorder.addEventListener('stop', resolve))
  recorder.start()
  return async () => {
    // Without a microphone it has ended by itself
    if (recorder.state !== 'inactive') recorder.stop()
    await ended
    stream.getTracks().forEach(track => track.stop())
    return samplesOf(new Blob(parts, { type: recorder.mimeType }))
  }
}

/**
 * Starts to record. `stop` returns the recording, or undefined if nothing was recorded. `onLost` is called if the microphone ends by itself,
 * for example with the connection of a headset: what was recorded until then is kept.
 */
export function startRecording(onLost = () => {}) {
  const started = Date.now()
  record('record')
  const set = nextOutcome('record')
  const microphone = set ? undefined : openMicrophone(onLost)

  return {
    async stop(): Promise<Recording | undefined> {
      const duration = set?.seconds ?? Math.floor((Date.now() - started) / 1000) + 1
      const stopMicrophone = await microphone
      const samples = stopMicrophone ? await stopMicrophone() : isSimulated ? tone(duration) : undefined
      if (!samples) return undefined
      const rounded = Int16Array.from(samples, sample => Math.max(-1, Math.min(1, sample)) * 32767)
      return { tempFilePath: keepFile(toWav(rounded), () => toMp3(rounded)), duration }
    },
  }
}
