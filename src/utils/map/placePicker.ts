import { PositionDenied, type Position } from '@/device/position'
import { onAppEvent, onShow, showLoading, showToast, useAction, usePage } from '@/kit'
import { getLocationAsync } from './amap'

interface Pick {
  name: string
  /** with its province, city and district */
  address: string
  longitude: string
  latitude: string
}

/** Where the phone is. When nobody can tell, the person reads why, and the answer is nothing. */
export async function positionOrReason() {
  try {
    return await getLocationAsync()
  } catch (error) {
    showToast(error instanceof PositionDenied ? '获取位置失败，请检查权限设置' : '获取位置信息失败')
    return undefined
  }
}

/**
 * Opens the map on which a place near the phone is picked. Every form on the stack hears of the pick; only the one that has asked takes it.
 * `arrive` may fill in where the phone is before the map opens.
 */
export function usePlacePicker(take: (place: Pick) => void, arrive: (here: Position) => unknown = () => {}) {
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
    const done = showLoading()
    const here = await positionOrReason()
    if (here) await arrive(here)
    done()
    if (!here) return
    isAsking = true
    page.navigateTo('/pages/positioningAddress/positioningAddress')
  })
}
