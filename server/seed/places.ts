import { createHash } from 'node:crypto'
import { type Area, cityOf, districtAt, metres, type Point, pointAround, provinceOf, toPoint } from './areas'

export interface Place {
  id: string
  name: string
  address: string
  point: Point
}

/** The places in the demo village, some of them named after its people. */
export const villagePlaces: Place[] = ([
  ['青垄禾旗舰店', '青禾村中华路66号', '115.502182,35.230522'],
  ['青禾村村民委员会', '青禾村中心街1号', '115.500310,35.231640'],
  ['桂芳农资店', '青禾村中心街12号', '115.501260,35.231480'],
  ['丰收种子化肥店', '青禾村中华路38号', '115.504020,35.229910'],
  ['青禾集贸市场', '青禾村中心街20号', '115.499180,35.230270'],
  ['青禾村卫生室', '青禾村中心街5号', '115.500870,35.232350'],
  ['青禾小学', '青禾村学堂路2号', '115.498450,35.232890'],
  ['大力农机专业合作社', '青禾村中华路102号', '115.507330,35.228640'],
  ['青禾村1号机井', '青禾村东地', '115.510240,35.232170'],
  ['青禾村2号机井', '青禾村南地', '115.503570,35.222860'],
  ['青禾村3号机井', '青禾村西地', '115.491620,35.229350'],
  ['春生家庭农场', '青禾村东地', '115.512680,35.234520'],
  ['有田果园', '青禾村北地', '115.497730,35.240180'],
  ['青禾村粮食收购点', '青禾村中华路120号', '115.508860,35.227950'],
] satisfies [string, string, string][]).map(([name, address, point], index) =>
  ({ id: `B371702${100 + index}`, name, address, point: toPoint(point) }))

/** The demo village, then villages around it. The map draws a village every 0.02 degrees and takes the names of these from here. */
export const villages = ([
  ['牡丹区青禾村', '115.502182,35.230522'],
  ['牡丹区沙土镇孙庄村', '115.56,35.24'],
  ['牡丹区黄堽镇郝庄村', '115.48,35.30'],
  ['牡丹区吴店镇刘集村', '115.40,35.30'],
  ['牡丹区马岭岗镇张楼村', '115.44,35.22'],
  ['牡丹区高庄镇杨寨村', '115.44,35.28'],
  ['牡丹区王浩屯镇邓庄村', '115.50,35.18'],
  ['牡丹区都司镇何楼村', '115.46,35.20'],
  ['牡丹区小留镇马庄村', '115.44,35.32'],
  ['牡丹区李村镇前李村', '115.38,35.34'],
  ['牡丹区安兴镇朱庄村', '115.56,35.20'],
  ['定陶区陈集镇梁堂村', '115.56,35.14'],
] satisfies [string, string][]).map(([name, point]) => ({ name, address: `山东省菏泽市${name}`, point: toPoint(point) }))

/** The position of an address, if it is one of the places above. */
export const pointAt = (address = ''): Point | undefined =>
  [...villagePlaces, ...villages].find(place => address.includes(place.address))?.point

/** A random number from 0 to 1 that is always the same for the same words. */
export const stableRandom = (...words: unknown[]) => createHash('md5').update(words.join()).digest().readUInt32BE() / 2 ** 32

const surnames = '王李张刘陈杨赵黄周吴徐孙马朱胡郭何高林罗'
const everyVillageHas = ['村民委员会', '便民超市', '农资店', '卫生室', '小学', '农机维修站']

/** The places around a point. Away from the demo village there is a small made-up village every two kilometres. */
export function placesAround(point: Point): Place[] {
  const near = villagePlaces.filter(place => metres(point, place.point) < 3000)
  if (near.length) return near
  const square = point.map(one => Math.round(one * 50)) as Point
  const known = villages.find(({ point: [x, y] }) => x === square[0] / 50 && y === square[1] / 50)
  const village = known?.name.split('镇')[1] ?? `${surnames[Math.floor(stableRandom(square) * surnames.length)]}家庄`
  return everyVillageHas.map((what, index) => ({
    id: `B${square.join('')}${index}`,
    name: village + what,
    address: `${village}中心街${index * 6 + 1}号`,
    point: pointAround([square[0] / 50, square[1] / 50], index, 0.003),
  }))
}

/** The address of the nearest place, or an empty text abroad. */
export function addressAt(point: Point) {
  const area = districtAt(point)
  if (!area) return ''
  const near = placesAround(point).reduce((a, b) => (metres(point, b.point) < metres(point, a.point) ? b : a))
  return `${provinceOf(area).name}${cityOf(area) ?? ''}${area.name}${near.address}`
}

/** Made-up places in a town. The irrigation map finds the centre by searching for "city". */
export const townPlaces = (town: Area): Place[] =>
  ['城市广场（City Plaza）', '人民政府', '人民医院', '火车站', '汽车站'].map((what, index) => ({
    id: `B${town.adcode}${index}`,
    name: town.name + what,
    address: `人民路${index * 20 + 8}号`,
    point: pointAround(town.centre, index, 0.01),
  }))
