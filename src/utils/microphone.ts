import { requestPermission } from '@/device/permission'
import { showToast } from '@/kit'

/** Asks for the microphone. Where the phone no longer asks, the person reads here what it is for. */
export async function mayRecord(reason: string) {
  const answer = await requestPermission('microphone')
  if (answer === 'forever') showToast(reason)
  return answer === 'granted'
}
