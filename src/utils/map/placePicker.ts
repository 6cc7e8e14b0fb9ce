import { PositionDenied, type Position } from '@/device/position'
import { onAppEvent, onShow, showLoading, showToast, useAction, usePage } from '@/kit'
import { getLocationAsync } from './amap'

interface Pick {
  name: string
  /** including province, city and district */
  address: string
  longitude: string
  latitude: string
}

/** Returns the phone's position. If it is not available, shows a toast that says why and returns undefined. */
export async function positionOrReason() {
  try {
    return await getLocationAsync()
  } catch (error) {
    showToast(error instanceof PositionDenied ? '获取位置失败，请检查权限设置' : '获取位置信息失败')
    return undefined
  }
}

/**
 * Opens the map on which the user picks a place, and passes the place to `take`. Before that, `arrive` gets the phone's position.
 * All open forms receive the event of the map, so only the form that has opened it reacts.
 */
export function usePlacePicker(take: (place: Pick) => void, arrive: (here: Position) => unknown = () => {}) {
  const page = usePage()
  let isAsking = false
  // The user may return without having picked a place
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
