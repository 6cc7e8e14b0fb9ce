import dayjs from 'dayjs'
import type { Distribution, MachineDemandForm } from '../../src/domain/machineDemand'
import { deletedWithAccount } from '../core/closing'
import { daysAgo, seed } from '../core/database'
import { villages } from './places'
import { people, type Person } from './users'

export interface StoredMachineDemand extends MachineDemandForm {
  id: string
  createBy: string
  operationEndTime: string
  createTime: string
}

declare module '../core/database' {
  interface Database {
    /** demands for machine work, the newest first */
    machineDemands: StoredMachineDemand[]
  }
}

const rows: [publisher: Person, crop: string, machine: string, mu: number, price: number, startsInDays: number, days: number, Distribution, remark: string][] = [
  ['neighbour', '玉米', '玉米收割机', 18, 80, 2, 3, 'connect', '地头有三米宽的路，机器能直接下地。秸秆要粉碎还田。'],
  ['farmer', '小麦', '播种机', 36, 25, 6, 2, 'connect', '种子和底肥我出，宽幅播种，亩播量二十五斤左右。'],
  ['worker', '大豆', '旋耕机', 8, 50, 1, 1, 'sporadic', '三块小地，相距不到一里，旋两遍。'],
  ['shopkeeper', '小麦', '植保无人机', 6, 8, 4, 1, 'connect', ''],
  ['farmer', '大蒜', '拖拉机', 12, 45, 9, 2, 'connect', '收完玉米就深翻，地里有滴灌带的要先起出来。'],
]

seed('machineDemands', ({ categories }) => rows.map(([publisher, crop, machine, mu, price, start, days, massifDistribution, remark], index): StoredMachineDemand => {
  const { address, point: [longitude, latitude] } = villages[index]!
  const day = (ahead: number) => dayjs().add(ahead, 'day').format('YYYY-MM-DD')
  const idOf = (tree: string, name: string) => categories.find(one => one.code.startsWith(tree) && one.name === name)!.id
  return {
    id: `187000000000000${String(9999 - index)}`,
    createBy: people[publisher].id,
    cropType: idOf('C08', crop),
    machineryType: idOf('C06', machine),
    operationArea: String(mu),
    operationUnitPrice: String(price),
    operationStartTime: day(start),
    operationEndTime: day(start + days - 1),
    operationAddress: address,
    longitude,
    latitude,
    remark,
    massifDistribution,
    createTime: daysAgo(index, 3),
  }
}))

deletedWithAccount('machineDemands')
