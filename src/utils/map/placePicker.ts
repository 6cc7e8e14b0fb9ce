import { currentPosition } from '@/device/position'
import { onAppEvent, onShow, showToast, useAction, usePage } from '@/kit'

interface Pick {
  name: string
  /** with its province, city and district */
  address: string
  longitude: string
  latitude: string
}

/** Opens the map on which a place near the phone is picked. Every form on the stack hears of the pick; only the one that has asked takes it. */
export function usePlacePicker(take: (place: Pick) => void) {
  const page = usePage()
  let isAsking = false
  // Somebody may come back without a place
  onShow(() => void (isAsking = false))

  let address = ''
  onAppEvent('detailAddressed', text => void (address = text))
  onAppEvent('detailAdd1', ({ name, location }) => {
    const [longitude = '', latitude = ''] = location.split(',')
    if (isAsking) take({ name, address, longitude, latitude })
  })

  return useAction(async () => {
    try {
      await currentPosition()
    } catch {
      showToast('获取位置信息失败')
      return
    }
    isAsking = true
    page.navigateTo('/pages/positioningAddress/positioningAddress')
  })
}
