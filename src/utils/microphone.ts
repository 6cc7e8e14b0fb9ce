import { requestPermission } from '@/device/permission'
import { showToast } from '@/kit'

/** Asks for permission to use the microphone. If the user has refused it for good, a toast shows `reason`. */
export async function askToRecord(reason: string) {
  const answer = await requestPermission('microphone')
  if (answer === 'forever') showToast(reason)
  return answer === 'granted'
}
