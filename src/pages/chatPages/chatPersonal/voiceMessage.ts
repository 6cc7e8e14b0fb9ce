import { ref } from 'vue'
import { config } from '@/config'
import { connectProcessTheFile } from '@/config/api'
import type { ChatMessage } from '@/domain/chat'
import { showToast } from '@/kit'

/** id of the voice message that is playing */
export const playing = ref('')

let player: HTMLAudioElement | undefined

function createPlayer() {
  const audio = new Audio()
  // The browser also fires `pause` at the end of a message, and when a phone call interrupts it
  audio.addEventListener('pause', () => (playing.value = ''))
  audio.addEventListener('error', () => {
    playing.value = ''
    showToast('暂无网络连接')
  })
  return audio
}

/** Plays a message from the beginning. Another message that is playing stops. */
export function play({ id, content }: ChatMessage) {
  player ??= createPlayer()
  playing.value = id
  player.src = connectProcessTheFile(content, config.recordUrl)[0]!
  // Rejected when another message starts; the listener above reports real errors
  player.play().catch(() => {})
}

export function silence() {
  playing.value = ''
  player?.pause()
}
