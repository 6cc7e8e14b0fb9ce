import { requestPermission, type Permission } from '@/device/permission'
import { showToast } from '@/kit'

const names = { location: '位置', microphone: '麦克风' }
const answered = new Set<Permission>()

/**
 * Asks the user for a permission and returns whether the action may go on.
 * The first refusal stops the action with a hint; later actions go on without the permission.
 */
export async function checkPermission(permission: keyof typeof names): Promise<boolean> {
  const wasAnswered = answered.has(permission)
  const answer = await requestPermission(permission)
  answered.add(permission)
  if (answer === 'granted' || wasAnswered) return true
  showToast(`请开启${names[permission]}权限`)
  return false
}
