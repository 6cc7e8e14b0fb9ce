import dayjs from 'dayjs'
import type { ParcelStep } from '../../src/domain/parcel'
import { stamp } from '../core/database'
import { allCities, type Area, districtsOf, findAreas, type Point, provinceOf } from '../seed/areas'
import { pointAt } from '../seed/places'
import type { StoredSupplyOrder } from '../seed/supplyOrders'

/** The district that an address names, or else its city. An address without a city belongs to the demo village's district. */
function areaIn(address = ''): Area {
  const city = allCities.find(one => address.includes(one.name))
  return city ? districtsOf(city).find(one => address.includes(one.name)) ?? city : findAreas('牡丹区')[0]!
}

/** Parcels are sorted in the capital of the province. */
function hubOf(area: Area) {
  const province = provinceOf(area)
  return province.areas.find(one => one.level === 'city') ?? province
}

/** The tracking steps of an order's parcel, newest first. In the demo a parcel arrives within minutes. */
export function stepsOf(order: StoredSupplyOrder): ParcelStep[] {
  if (!order.trackingNumber) return []
  const { area, detailedAddress } = order.receiver
  const [from, to] = [areaIn(order.product.registeredAddress), areaIn(area)]
  const route: [Area, text: string, Point?][] = [
    [from, `快件已由${order.logisticsCompany}揽收`, pointAt(order.product.registeredAddress) ?? from.centre],
    ...[...new Set([hubOf(from), hubOf(to)])].flatMap((hub): typeof route => [
      [hub, `快件已到达${hub.name}转运中心`, hub.centre],
      [hub, `快件已离开${hub.name}转运中心`],
    ]),
    [to, '快件正在派送，请保持电话畅通'],
    [to, '快件已签收，感谢您的使用', pointAt(detailedAddress) ?? to.centre],
  ]
  const steps = route.map(([{ name }, text, point], index) => ({
    context: `【${name}】${text}`,
    ftime: stamp(dayjs(order.deliveryTime).add(index * 30, 'second')),
    areaCenter: point?.join(),
  }))
  return steps.filter(one => one.ftime <= stamp()).reverse()
}
