import { requestPermission } from '@/device/permission'
import { showToast } from '@/kit'

const names = { camera: '相机', album: '相册' }

/** Asks for permission to use the camera or the album. If it is refused, a toast says how to allow it. */
export async function askToUse(permission: keyof typeof names): Promise<boolean> {
  if (await requestPermission(permission) === 'granted') return true
  showToast(`请开启${names[permission]}权限`)
  return false
}
