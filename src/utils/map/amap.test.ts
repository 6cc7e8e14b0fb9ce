// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'

const asked: string[] = []
const replies: Record<string, object> = {
  'geocode/regeo': {
    regeocode: {
      formatted_address: '北京市朝阳区建国路1号',
      addressComponent: { province: '北京市', city: [], district: '朝阳区', adcode: '110105' },
    },
  },
  'weather/weatherInfo': { lives: [{ temperature: '21', weather: '晴' }] },
}
vi.stubGlobal('fetch', async (address: string) => {
  const { pathname } = new URL(address)
  const path = pathname.replace('/map/', '')
  asked.push(path)
  return new Response(JSON.stringify(replies[path]))
})

beforeEach(() => {
  vi.resetModules()
  asked.length = 0
  window.phone = { outcomes: { position: ['denied', { longitude: 116.46, latitude: 39.92 }] } }
})

it("loads the user's address once, and uses the default location until then", async () => {
  const { getLocation } = await import('./amap')
  const { globalData } = await import('@/store/globalData')
  await expect(getLocation()).rejects.toThrow()
  expect([globalData.hasLocation, globalData.location.city]).toEqual([false, '菏泽市'])

  const place = await getLocation()
  expect(place).toMatchObject({ city: '北京市', city_current: '北京市', point: '朝阳区建国路1号', temperature: '21°C', weather: '晴' })
  expect(await getLocation()).toEqual(place)
  expect(asked).toEqual(['geocode/regeo', 'weather/weatherInfo'])
})

it('a city that the user has chosen stays when the position arrives later', async () => {
  window.phone!.outcomes!.position!.shift()
  const { getLocation } = await import('./amap')
  const { globalData } = await import('@/store/globalData')
  const fix = getLocation()
  Object.assign(globalData, { isCityChosen: true })
  Object.assign(globalData.location, { city: '济南市', temperature: '3°C' })
  await fix
  expect(globalData.location).toMatchObject({ city: '济南市', temperature: '3°C', city_current: '北京市', longitude: 116.46 })
})

it('a new position removes the old address until the new one is loaded', async () => {
  const here = { longitude: 116.46, latitude: 39.92 }
  window.phone!.outcomes!.position = [here]
  const { getLocation, getLocationAsync } = await import('./amap')
  const { globalData } = await import('@/store/globalData')
  const known = replies['geocode/regeo']!
  delete replies['geocode/regeo']
  await getLocationAsync()
  expect(globalData).toMatchObject({ hasLocation: true, location: { ...here, address: '', point: '' } })
  await expect(getLocation()).rejects.toThrow()
  replies['geocode/regeo'] = known
  // The position is known already, so the phone is not asked again
  expect(await getLocation()).toMatchObject({ ...here, city: '北京市', point: '朝阳区建国路1号' })
  expect(globalData.location.address).toBe('北京市朝阳区建国路1号')
})

it('keeps the default location if the map service has no weather', async () => {
  window.phone!.outcomes!.position = [{ longitude: 1, latitude: 1 }]
  replies['weather/weatherInfo'] = { status: '0' }
  const { getLocation } = await import('./amap')
  const { globalData } = await import('@/store/globalData')
  await expect(getLocation()).rejects.toThrow()
  expect(globalData.hasLocation).toBe(false)
})

it.each([
  [['山东省', '菏泽市', '牡丹区'], '菏泽市', '山东省菏泽市牡丹区'],
  [['北京市', [], '朝阳区'], '北京市', '北京市朝阳区'],
  // a city directly below its province
  [['湖北省', [], '仙桃市'], '仙桃市', '湖北省仙桃市'],
  [[[], [], []], '', ''],
] as const)('the city of %j is “%s”', async ([province, city, district], name, area) => {
  const { areaOf } = await import('./amap')
  expect(areaOf({ province, city, district } as never)).toMatchObject({ city: name, area })
})
