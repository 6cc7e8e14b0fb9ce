import dayjs from 'dayjs'
import { WorkerProfileState, type WorkerProfileRecord } from '../../src/domain/farmWork'
import { deletedWithAccount } from '../core/closing'
import { daysAgo, seed } from '../core/database'
import { pointAround } from './areas'
import { villages } from './places'
import { people } from './users'

interface StoredWorker extends WorkerProfileRecord {
  createTime: string
}

declare module '../core/database' {
  interface Database {
    workers: StoredWorker[]
  }
}

/** A profile only fits workers whose age is in its range. */
const rows: [industries: string, jobs: string, dailyWage: number, text: string, fromAge: number, toAge: number][] = [
  ['1', '0009,0004', 150, '种了半辈子地，掰玉米、收大蒜、栽苗都行，能带三五个人一起来。', 45, 99],
  ['1,5', '0003,0006', 150, '大棚里干了六年，打杈、授粉、摘果手快，离家近的优先。', 30, 60],
  ['1', '0002', 250, '有植保无人机证，自带飞机，一天能飞三四百亩。', 20, 40],
  ['2,1', '0006,0005', 200, '果树修剪二十年，桃、苹果、梨都会，工具自带。', 45, 99],
  ['4', '0010', 150, '养过羊也养过猪，会配料、会接羔，可以住场里。', 35, 60],
  ['6', '0011,0001', 100, '分拣装箱、过秤记账都干过，手脚麻利。', 20, 60],
  ['1', '0001,0012', 150, '装车卸车、撒肥、浇地，有的是力气。', 20, 40],
  ['5', '0015', 300, '会电焊、会搭大棚，钢架棚、日光棚都搭过。', 25, 55],
  ['3,4', '0010,0001', 200, '在鱼塘干了八年，拉网、投料、换水都熟。', 30, 60],
  ['1', '0013,0004', 150, '育苗场出来的，点种、嫁接、栽苗成活率高。', 20, 45],
]

seed('workers', ({ users }) => {
  const withoutProfile: string[] = [people.farmer.id, people.newcomer.id, people.operator.id, people.service.id]
  return users.filter(one => !withoutProfile.includes(one.id)).map((user, index): StoredWorker => {
    const age = dayjs().diff(user.birthday, 'year')
    const fitting = rows.filter(([,,,, fromAge, toAge]) => age >= fromAge && age <= toAge)
    const [industry, jobs, wage, text] = fitting[index % fitting.length]!
    const village = villages[index % villages.length]!
    const [peopleLongitude, peopleLatitude] = pointAround(village.point, index + 1, 0.0007)
    return {
      id: `184000000000000${String(index + 1).padStart(4, '0')}`,
      createBy: user.id,
      ageRange: String(age),
      industry,
      masterWorkType: jobs,
      receiveOrderPrice: String(wage),
      receiveOrderRequirement: text,
      receiveOrderStatus: WorkerProfileState.shown,
      createTime: daysAgo((index * 37) % 200, 2),
      receiveOrderRange: ['5km', '10km', '15km', '20km', '30km'][index % 5]!,
      peopleLongitude,
      peopleLatitude,
      workAddress: `山东省-菏泽市-${village.name.slice(0, village.name.search(/[区县]/) + 1)}`,
    }
  })
})
deletedWithAccount('workers')
