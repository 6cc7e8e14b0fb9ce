import { ref } from 'vue'
import { config } from '@/config'
import type { ChatMessage } from '@/domain/chat'
import { showToast } from '@/kit'

/** The id of the voice message that plays: one at a time. */
export const playing = ref('')

let player: HTMLAudioElement | undefined

function createPlayer() {
  const audio = new Audio()
  // At its end too, and when a call comes in
  audio.addEventListener('pause', () => (playing.value = ''))
  audio.addEventListener('error', () => {
    playing.value = ''
    showToast('暂无网络连接')
  })
  return audio
}

/** Plays a message from its beginning, in place of the one before. */
export function play({ id, content }: ChatMessage) {
  player ??= createPlayer()
  playing.value = id
  player.src = config.recordUrl + content
  // Another message took its place, or the error is told already
  player.play().catch(() => {})
}

export function silence() {
  playing.value = ''
  player?.pause()
}
