import { sendingMessage } from '@/api/login'
import { useAction } from '@/kit'
import { useCountdown } from './countdown'

/** Sends SMS codes and counts down the seconds until the next one can be sent. */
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
