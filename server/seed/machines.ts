import { type Machine, machineFields, MachineSort, MachineState, type WrittenMachine } from '../../src/domain/machine'
import { changedOnClosing } from '../core/closing'
import { daysAgo, newId, seed } from '../core/database'
import { pointAround } from './areas'
import { stableRandom, villages } from './places'
import { people } from './users'

export interface StoredMachine extends Machine {
  createTime: string
  /** the state to which a working machine returns after its job */
  stateBefore?: MachineState
}

/** An empty machine form. */
export const blankMachine = Object.fromEntries(Object.entries(machineFields).map(([name, { kind }]) => [name, kind === 'text' ? '' : 0])) as WrittenMachine

declare module '../core/database' {
  interface Database {
    machines: StoredMachine[]
  }
}

const kinds: [category: string, names: string[], pricePerMu: number, muPerDay: number, crops: string, stage: number][] = [
  ['小麦收割机', ['4LZ-8自走式小麦收割机', '大喂入量小麦联合收割机', '轮式谷物收割机'], 55, 120, '1', 4],
  ['玉米收割机', ['4YZ-4四行玉米收获机', '茎穗兼收玉米收割机', '玉米籽粒直收机'], 80, 70, '2', 4],
  ['拖拉机', ['1804轮式拖拉机', '904四驱拖拉机', '504果园拖拉机'], 45, 90, '1,2,3', 1],
  ['旋耕机', ['2.5米高箱旋耕机', '双轴灭茬旋耕机'], 50, 80, '1,2,5', 1],
  ['播种机', ['小麦宽幅精量播种机', '玉米免耕精量播种机', '大蒜播种机'], 25, 100, '1,2', 2],
  ['插秧机', ['六行乘坐式插秧机'], 70, 40, '7', 2],
  ['打药机', ['自走式高杆打药机', '三轮打药机'], 12, 200, '1,2,4', 3],
  ['打捆机', ['方捆秸秆打捆机', '圆捆打捆机'], 35, 110, '1,2', 4],
  ['植保无人机', ['T40植保无人机', '30升植保无人机', '16升植保无人机'], 8, 400, '1,2,4', 3],
  ['播撒无人机', ['50公斤播撒无人机'], 10, 300, '1,7', 2],
  ['翻转犁', ['五铧液压翻转犁'], 60, 60, '1,2', 1],
  ['农用拖车', ['8吨自卸拖车'], 20, 150, '1,2,7', 4],
  ['挖掘机', ['60型小型挖掘机'], 150, 20, '7', 1],
]

/** The driver's machines that can't be hired, one in each state. */
const driversOthers: [category: string, name: string, MachineState][] = [
  ['拖拉机', '2204大马力拖拉机', MachineState.paused],
  ['播种机', '花生覆膜播种机', MachineState.inReview],
  ['玉米收割机', '青贮饲料收获机', MachineState.inRepair],
  ['打药机', '背负式喷雾机', MachineState.rejected],
  ['旋耕机', '1.8米旧旋耕机', MachineState.takenDown],
]

/** Other villagers' machines that can't be hired. */
const villagersOthers: typeof driversOthers = [
  ['小麦收割机', '履带式小麦收割机', MachineState.inReview],
  ['植保无人机', '40升植保无人机', MachineState.inReview],
  ['农用拖车', '5吨自卸拖车', MachineState.inReview],
  ['拖拉机', '1404轮式拖拉机', MachineState.paused],
  ['打捆机', '秸秆捡拾打捆机', MachineState.paused],
  ['旋耕机', '2米框架旋耕机', MachineState.paused],
  ['挖掘机', '35型小型挖掘机', MachineState.inRepair],
  ['插秧机', '四行手扶插秧机', MachineState.inRepair],
  ['播种机', '自制小麦播种机', MachineState.rejected],
  ['拖拉机', '没上牌的旧拖拉机', MachineState.rejected],
  ['小麦收割机', '背负式小麦收割机', MachineState.takenDown],
  ['玉米收割机', '两行玉米收获机', MachineState.takenDown],
  ['翻转犁', '三铧液压翻转犁', MachineState.takenDown],
]

/** Machines that are working when the server starts, the first one for the farmer. */
const atWork = ['玉米免耕精量播种机', '三轮打药机', '圆捆打捆机']

/** Machine category → categories of products that can be ordered along with the machine. */
const alongWith: Record<string, string[]> = { 播种机: ['种子', '肥料'], 植保无人机: ['农药', '除草剂'] }

const isNew = (state: MachineState) => [MachineState.inReview, MachineState.rejected].includes(state)

const requirements = [
  '自带机手，地头留五米能掉头就行。倒伏的地块先打电话说一声，价格另算。',
  '农忙时候排队，早约早干。小块地尽量和邻居凑在一起。',
  '机手开了十几年，干完您看过地再确认完工。雨后地湿不下地。',
]

seed('machines', ({ categories, users, supplies }) => {
  const strangers = users.filter(one => !Object.values(people).some(person => person.id === one.id))
  const owners = [people.driver.id, people.driver.id, people.neighbour.id, people.operator.id, ...strangers.slice(0, 8).map(one => one.id)]
  const shops: Record<string, string> = { [people.driver.id]: '1700000000000000003', [people.operator.id]: '1700000000000000001' }
  const all = [
    ...kinds.flatMap(([category, names]) => names.map(name => ({ category, name, state: MachineState.open, owner: undefined }))),
    ...driversOthers.map(([category, name, state]) => ({ category, name, state, owner: people.driver.id })),
    ...villagersOthers.map(([category, name, state], index) => ({ category, name, state, owner: strangers[(index * 7) % strangers.length]!.id })),
  ]
  const goods = (category: string) => (alongWith[category] ?? []).flatMap(name => {
    const type = categories.find(one => one.name === name && one.code.startsWith('C07'))!.id
    return supplies.filter(one => one.agriculturalMaterialType === type && one.affiliatedCompany).slice(0, 2).map(one => one.id)
  })

  return all.map(({ category, name, state, owner }, index): StoredMachine => {
    const [, , price, speed, crops, stage] = kinds.find(([kind]) => kind === category)!
    const type = categories.find(one => one.name === category)!
    const createBy = owner ?? owners[(index * 5) % owners.length]!
    const village = villages[createBy === people.driver.id ? 0 : (index * 7) % villages.length]!
    const [longitude, latitude] = pointAround(village.point, index + 1, 0.0006)
    return {
      ...blankMachine,
      // A machine that was never approved gets a new id, so that it starts without views and hires
      id: isNew(state) ? newId() : `180000000000000${String(index + 1).padStart(4, '0')}`,
      machineryName: name,
      machineSort: category.includes('无人机') ? MachineSort.drone : MachineSort.machine,
      machineType: type.id,
      brand: '其他',
      hostPicture: type.picture,
      workPhoto: `${type.picture},/places/field-${crops.startsWith('2') ? 'corn' : 'wheat'}.svg`,
      rentalUnitPrice: Math.round(price * (0.85 + 0.3 * stableRandom(name))),
      rentalRequirements: 1 + (index % 2),
      workEfficiency: String(speed),
      services: 1 + (index % 4),
      serviceRadius: `${15 + 10 * (index % 4)}km`,
      applicationEnvironment: 1,
      applicableStage: stage,
      applicableObjects: crops,
      requirements: requirements[index % requirements.length]!,
      machineryLatitude: latitude,
      machineryLongitude: longitude,
      chineseAddress: village.address,
      onState: atWork.includes(name) ? MachineState.working : state,
      createBy,
      affiliatedCompany: shops[createBy] ?? '',
      sysOrgCode: '',
      carryingGoods: goods(category).join(),
      recommend: index % 4 ? 'N' : 'Y',
      createTime: daysAgo(state === MachineState.inReview ? index % 4 : 20 + index * 3, index % 9),
    }
  })
})

// The machines stay, because orders refer to them
changedOnClosing('machines', { onState: MachineState.takenDown })
