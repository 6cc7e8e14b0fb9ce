import { sendingMessage } from '@/api/login'
import { useAction } from '@/kit'
import { useCountdown } from './countdown'

/** Sends an SMS code and counts the seconds until the next one. Nobody has to wait for a code that was never sent. */
export function useSmsCode() {
  const { left: seconds, start, stop } = useCountdown()

  const send = useAction(async (phone: string, wait: number[]) => {
    start(wait)
    try {
      await sendingMessage(phone)
    } catch (error) {
      stop()
      throw error
    }
  })

  return { seconds, send }
}
