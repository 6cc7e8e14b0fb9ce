import { loadOverlay } from '@/kit/overlay'
import { askToUse } from '@/utils/permission'
import { nextOutcome, record, simulate } from './phone'
import { saysInstead } from './system'

/** Scans a QR code or bar code with the camera, or lets the user type its number. Returns undefined if the user cancels. */
export async function scanCode(): Promise<string | undefined> {
  const set = nextOutcome('scan')
  if (set !== undefined) {
    record('scan')
    return set === 'cancel' ? undefined : set
  }
  // On a computer, nobody has a code of the demo village to hold before the camera
  if (!saysInstead) {
    if (!await askToUse('camera')) return undefined
    const code = await loadOverlay<string | 'no camera'>(() => import('./scannerView.vue'), {})
    if (code !== 'no camera') return code
  }
  const simulated = await simulate('scan', [], '扫一扫：请选择要扫的码', {
    青禾村1号机井: 'MCU371702001',
    '青禾村2号机井（邻居在用）': 'MCU371702002',
    '青禾村3号机井（离线）': 'MCU371702003',
    '孙庄村1号机井（无法启动）': 'MCU371702004',
    取消扫码: 'cancel',
  })
  return simulated === 'cancel' ? undefined : simulated
}
