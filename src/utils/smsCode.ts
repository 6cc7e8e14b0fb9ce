import { sendingMessage } from '@/api/login'
import { useAction } from '@/kit'
import { numbersDown, useCountdown } from './countdown'

/** A minute, and a second for the request to reach the server. */
const wait = [60, ...numbersDown(60, 1)]

/** Sends SMS codes and counts down the seconds until the next one can be sent. */
export function useSmsCode() {
  const { left: seconds, start, stop } = useCountdown()

  const send = useAction(async (phone: string) => {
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
