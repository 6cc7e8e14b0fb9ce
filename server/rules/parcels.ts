import dayjs from 'dayjs'
import type { ParcelStep } from '../../src/domain/parcel'
import { stamp } from '../core/village'
import { allCities, type Area, districtsOf, findAreas, type Point, provinceOf } from '../seed/areas'
import { pointAt } from '../seed/places'
import type { KeptPurchase } from '../seed/supplyOrders'

/** The district that an address names, or else its city; an address that names none is in ours. */
function areaIn(address = ''): Area {
  const city = allCities.find(one => address.includes(one.name))
  return city ? districtsOf(city).find(one => address.includes(one.name)) ?? city : findAreas('牡丹区')[0]!
}

/** Parcels are sorted in the capital of a province. */
function hubOf(area: Area) {
  const province = provinceOf(area)
  return province.areas.find(one => one.level === 'city') ?? province
}

/** What the courier knows of an order's parcel, the newest step first. It takes minutes, from the shop to the buyer. */
export function stepsOf(order: KeptPurchase): ParcelStep[] {
  if (!order.trackingNumber) return []
  const { area, detailedAddress } = order.receiver
  const [from, to] = [areaIn(order.product.registeredAddress), areaIn(area)]
  const way: [Area, text: string, Point?][] = [
    [from, `快件已由${order.logisticsCompany}揽收`, pointAt(order.product.registeredAddress) ?? from.centre],
    ...[...new Set([hubOf(from), hubOf(to)])].flatMap((hub): typeof way => [
      [hub, `快件已到达${hub.name}转运中心`, hub.centre],
      [hub, `快件已离开${hub.name}转运中心`],
    ]),
    [to, '快件正在派送，请保持电话畅通'],
    [to, '快件已签收，感谢您的使用', pointAt(detailedAddress) ?? to.centre],
  ]
  const steps = way.map(([{ name }, text, point], index) => ({
    context: `【${name}】${text}`,
    ftime: stamp(dayjs(order.deliveryTime).add(index * 30, 'second')),
    areaCenter: point?.join(),
  }))
  return steps.filter(one => one.ftime <= stamp()).reverse()
}
