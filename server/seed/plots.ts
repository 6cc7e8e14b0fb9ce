import type { Plot } from '../../src/domain/plot'
import { deletedWithAccount } from '../core/closing'
import { daysAgo, seed } from '../core/database'
import { people, type Person } from './users'

declare module '../core/database' {
  interface Database {
    /** the newest first */
    plots: Plot[]
  }
}

/** `reach` is the distance from the middle to the east and north edges, in degrees. */
const rows: [owner: Person, name: string, place: string, mu: number, crop: string, middle?: [number, number], reach?: [number, number]][] = [
  ['farmer', '东地大块', '青禾村东地', 36, '1', [115.51268, 35.23452], [0.0011, 0.0009]],
  ['farmer', '机井南边', '青禾村南地', 12, '2', [115.50357, 35.22286], [0.0007, 0.0005]],
  ['farmer', '菜园', '青禾村中心街后头', 2, '7'],
  ['neighbour', '北坡果园', '青禾村北地', 18, '4', [115.49773, 35.24018], [0.0008, 0.0007]],
  ['driver', '场院西', '青禾村西地', 8, '1', [115.49162, 35.22935]],
  ['shopkeeper', '河沿', '青禾村东地', 6, '2'],
]

seed('plots', () => rows.map(([owner, parcelName, place, plotSize, cropType, middle, reach], index): Plot => {
  const corners = middle && reach
    ? [[-1, 1], [1, 1], [1, -1], [-1, -1]].map(([east, north]) => [middle[0] + east! * reach[0], middle[1] + north! * reach[1]].map(one => Number(one.toFixed(6))))
    : undefined
  return {
    id: `186000000000000${String(index + 1).padStart(4, '0')}`,
    parcelName,
    chineseAddress: `山东省菏泽市牡丹区${place}`,
    plotLongitude: middle?.[0] ?? '',
    plotLatitude: middle?.[1] ?? '',
    plotSize,
    cropType,
    polygon: corners ? JSON.stringify(corners) : null,
    createBy: people[owner].id,
    sysOrgCode: '',
    createTime: daysAgo(30 + 20 * index),
  }
}))

deletedWithAccount('plots')
