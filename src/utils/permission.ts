import { requestPermission } from '@/device/permission'
import { showToast } from '@/kit'

const names = { camera: '相机', album: '相册' }

/** Asks for the camera or the album. Whoever has refused, now or for good, reads why nothing opens. */
export async function mayUse(permission: keyof typeof names): Promise<boolean> {
  if (await requestPermission(permission) === 'granted') return true
  showToast(`请开启${names[permission]}权限`)
  return false
}
