import { emitAppEvent } from '@/kit'
import silence from '@/static/silence.wav'
import { globalData } from '@/store/globalData'

/** The one audio player of the app. A browser that has let it sound once lets it sound again, so it is kept for good. */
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
  // What could not be fetched is fetched anew by the next tap
  audio.addEventListener('error', destroyVoice)
  return audio
}

/** Some phones only let a player sound by itself that has sounded under a finger: the next touch plays a moment of silence. */
export function unlockVoice() {
  if (player) return
  document.addEventListener('touchend', async () => {
    const audio = new Audio(silence)
    await audio.play().catch(() => {})
    player ??= createPlayer(audio)
  }, { once: true })
}

/** Plays a recording; the same one again pauses and resumes it. */
export function playVoice(url: string) {
  if (!url) return
  player ??= createPlayer()
  if (url !== globalData.voicePath) {
    destroyVoice()
    globalData.voicePath = url
    player.src = url
  } else if (!player.paused) {
    player.pause()
    return
  }
  // A browser may refuse to sound before the first touch
  player.play().catch(() => (globalData.isPlayingVoice = false))
}

export function destroyVoice() {
  if (!globalData.voicePath) return
  globalData.voicePath = ''
  globalData.isPlayingVoice = false
  player?.pause()
}
