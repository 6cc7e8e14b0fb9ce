import { currentPosition } from '@/device/position'
import { showToast, useAction, usePage } from '@/kit'

/** Opens the map on which a place near the phone is picked; it answers with app events. */
export function usePlacePicker() {
  const page = usePage()
  return useAction(async () => {
    try {
      await currentPosition()
    } catch {
      showToast('获取位置信息失败')
      return
    }
    page.navigateTo('/pages/positioningAddress/positioningAddress')
  })
}
