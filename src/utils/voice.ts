import { emitAppEvent } from '@/kit'
import silence from '@/static/silence.wav'
import { globalData } from '@/store/globalData'

/** The player of spoken answers, greetings and instructions. It is reused, because browsers only let a player start without a tap if it has played before. */
let player: HTMLAudioElement | undefined

function createPlayer(audio = new Audio()) {
  audio.addEventListener('play', () => {
    globalData.isPlayingVoice = true
    emitAppEvent('playingStatus', true)
  })
  audio.addEventListener('ended', () => {
    globalData.isPlayingVoice = false
    emitAppEvent('playingStatus', false)
  })
  // Lets the next tap load the recording again
  audio.addEventListener('error', destroyVoice)
  return audio
}

/** Prepares the player, so that it can start without a tap: some phones only allow that after a tap has played something, here a moment of silence. */
export function unlockVoice() {
  if (!player) document.addEventListener('touchend', unlock)
}

async function unlock() {
  const audio = new Audio(silence)
  // Phones refuse this at the end of a scroll, which is no tap
  if (!await audio.play().then(() => true, () => false)) return
  document.removeEventListener('touchend', unlock)
  player ??= createPlayer(audio)
}

let isUserSpeaking = false

/** Stops the voice, and keeps it silent until the user has spoken. */
export function listenToUser(isSpeaking: boolean) {
  isUserSpeaking = isSpeaking
  if (isSpeaking) destroyVoice()
}

/** Plays a recording. If it is already loaded, it is paused or resumed. */
export function playVoice(url: string) {
  if (!url || isUserSpeaking) return
  player ??= createPlayer()
  if (url !== globalData.voicePath) {
    destroyVoice()
    globalData.voicePath = url
    player.src = url
  } else if (!player.paused) {
    player.pause()
    return
  }
  // Browsers refuse to play before the user's first tap
  player.play().catch(() => (globalData.isPlayingVoice = false))
}

export function destroyVoice() {
  if (!globalData.voicePath) return
  globalData.voicePath = ''
  globalData.isPlayingVoice = false
  player?.pause()
}
