import dayjs from 'dayjs'
import { EnrolmentState } from '../../src/domain/enrolment'
import { type FarmWork, Settlement, WorkState, type WorkTerms, WorkUnit } from '../../src/domain/farmWork'
import type { Amount } from '../../src/domain/money'
import { changedOnClosing } from '../core/closing'
import { daysAgo, newId, seed, stamp } from '../core/database'
import { pointAround } from './areas'
import { stableRandom, villages } from './places'
import { people, type User } from './users'

/** Has all terms, so that the compiler finds each place where a new one would be forgotten, also if it is optional. */
export type StoredWork = FarmWork & Required<WorkTerms> & {
  /** lower end of the price if it is a range, which ends at `workQuotation` */
  lowestPrice?: Amount
  /** posted as a text only, from which the server reads price, days and so on */
  inWords?: boolean
  /** cancelled by its publisher */
  withdrawn?: boolean
  /** Deleted farm works are kept, because enrolments refer to them. */
  deleted?: boolean
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    works: StoredWork[]
  }
}

const { day, mu } = WorkUnit

/** `inText` sets the fields that title and details mention, so that both say the same. */
type Row = [picture: string, industry: number, jobs: string, unit: WorkUnit, price: number, title: string, details: string, inText?: Partial<StoredWork>]

const rows: Row[] = [
  ['harvest-corn', 1, '0009', day, 150, '找人掰玉米', '玉米地连成一片，早上七点到地头，中午管一顿饭。自带手套。', { provideMeals: 1 }],
  ['pick-apples', 1, '0009,0006', day, 130, '果园摘苹果招工', '苹果套袋的，轻拿轻放，会分大小果的优先。有车接送。', { provideTransportation: '3' }],
  ['greenhouse', 5, '0003,0006', day, 120, '蔬菜大棚用工', '番茄大棚打杈、绑蔓、摘果，活不重，每天现结。'],
  ['weed', 1, '0001', day, 100, '大蒜地拔草找人', '大蒜地里拔草，带小板凳。女工也行，结伴来更好。'],
  ['spray', 1, '0002', mu, 8, '小麦打药，有无人机的来', '小麦返青期打除草剂，药我出，地平整没有电线杆。'],
  ['plant-seedlings', 1, '0004,0013', mu, 180, '栽辣椒苗找熟手', '覆膜打孔栽苗，按亩算钱，栽完就结。'],
  ['load-truck', 1, '0001', day, 180, '装车工，装大蒜', '四十斤一袋，装半挂车，有力气的来，两小时左右一车。'],
  ['pack-vegetables', 6, '0011', day, 110, '蔬菜分拣装箱', '在冷库门口分拣装箱，坐着干，穿厚一点。'],
  ['prune', 2, '0006', day, 160, '桃树冬剪师傅', '六年的桃树，会看树形会下剪子，工具自带，管午饭。', { provideMeals: 1 }],
  ['herd-sheep', 4, '0010', day, 120, '羊场找喂羊的', '三百来只羊，添草添料打扫圈舍，可以住场里。'],
  ['fish-pond', 3, '0010,0001', day, 170, '起鱼找帮手', '起鱼、拉网、装车，有雨裤，会水的优先。'],
  ['pick-cotton', 1, '0009', mu, 260, '摘棉花，按亩包', '棉花全开了，趁天好赶紧摘，袋子我出。'],
  ['harvest-corn', 1, '0009', mu, 90, '玉米地小，机器进不去，找人收', '地头窄收割机进不去，掰棒子带砍秸秆，按亩算。'],
  ['plant-seedlings', 2, '0005,0014', day, 140, '栽杨树苗', '坑已经挖好，扶苗填土浇水，当天结账。'],
  ['greenhouse', 5, '0015', day, 220, '搭大棚，要会焊的', '新建四个冷棚，五个人一起干，会焊接的优先。', { peopleNumber: '5' }],
  ['weed', 1, '0012,0001', day, 110, '撒有机肥', '有机肥已经拉到地头，三十亩地撒匀，两天干完。', { workloadMu: '2' }],
  ['pick-apples', 1, '0009', day, 125, '摘葡萄、剪果穗', '葡萄园剪果装筐，有棚不晒，认真细心就行。'],
  ['load-truck', 6, '0011,0001', day, 160, '粮食收购点扛包', '收玉米旺季，过磅、灌袋、码垛，干一天结一天。'],
  ['prune', 1, '0006,0003', day, 130, '牡丹田修剪平茬', '牡丹平茬、清园，懂花木的优先，不懂的现场教。'],
  ['spray', 1, '0002', day, 150, '果园打药，会开打药机', '三十亩苹果园清园打石硫合剂，有防护服。'],
  ['pack-vegetables', 1, '0009,0011', day, 120, '收白菜装网袋', '白菜砍根去老叶装网袋，一人一天一百二到一百五。', { workQuotation: '150', lowestPrice: 120 }],
  ['herd-sheep', 4, '0010', day, 150, '养殖场出栏帮忙', '出栏那天帮忙赶羊过秤装车，半天活给整天钱。', { workloadMu: '1' }],
  ['weed', 1, '0004,0001', mu, 120, '小麦浇地找人看水', '机井浇地换畦看水，晚上也有人替班，按亩算钱。'],
  ['pick-cotton', 1, '0009,0001', day, 115, '拾棉花捡地膜', '棉花收完捡地膜，地不大，四个人正好。', { peopleNumber: '4' }],
]

/** How often the rows are used, each time in another village. */
const rounds = 4

const atHour = (days: number, hour: number) => stamp(dayjs().add(days, 'day').hour(hour).minute(0).second(0))

function workOf(index: number, publisher: User, place: typeof villages[number], row: Row, startsInDays: number, postedHoursAgo: number) {
  const [picture, industry, jobs, unit, price, title, details, inText = {}] = row
  const [longitude, latitude] = pointAround(place.point, index + 1, 0.001)
  const quotation = unit === day ? Math.round(price / 10 + 4 * stableRandom('price', index) - 2) * 10 : price
  // A number of days or of mu, depending on the unit
  const load = inText.workloadMu ?? (unit === day ? 1 + (index % 3) : 2 + Math.round(16 * stableRandom('mu', index)) / 2)
  const created = daysAgo(0, postedHoursAgo)
  return {
    id: `183000000000000${String(9999 - index)}`,
    createBy: publisher.id,
    workTitle: title,
    workDetails: details,
    workplacePhoto: `/works/${picture}.svg`,
    chineseAddress: place.address,
    mapLatitude: latitude,
    mapLongitude: longitude,
    contactName: publisher.realname,
    contactPhone: publisher.phone,
    peopleNumber: ['2', '3', '5', '8', '10', '15'][index % 6]!,
    workloadMu: String(load),
    workQuotation: String(quotation),
    lowestPrice: unit === day && index % 6 === 4 && !('workQuotation' in inText) ? Math.round(quotation * 0.08) * 10 : undefined,
    workloadUnit: unit,
    startTime: atHour(startsInDays, 7),
    endTime: atHour(startsInDays + (unit === day ? Number(load || 1) - 1 : 3), 18),
    settlementMethod: String(unit === day ? Settlement.daily : Settlement.whenDone),
    provideTransportation: String(1 + (index % 4)),
    provideMeals: index % 2,
    industryRequired: String(industry),
    industryProfession: jobs,
    jobRequirement: index % 3 ? '1,2' : '1',
    farmState: WorkState.published,
    createTime: created,
    releaseTime: created,
    ...inText,
  } satisfies StoredWork
}

const { inReview, published, ended, cancelled, rejected } = WorkState

/** The farmer's own farm works, most of them with an enrolment of the worker. */
const farmersRows: [WorkState, startsInDays: number, enrolment?: EnrolmentState][] = [
  [published, 4],
  [published, 9, EnrolmentState.signedUp],
  [published, 12, EnrolmentState.invited],
  [published, 15, EnrolmentState.accepted],
  [published, 0, EnrolmentState.paid],
  [published, -1, EnrolmentState.working],
  [published, -2, EnrolmentState.finished],
  [ended, -6, EnrolmentState.confirmed],
  [ended, -9, EnrolmentState.cancelled],
  [ended, -12, EnrolmentState.afterSales],
  [ended, -30, EnrolmentState.closed],
  [inReview, 20],
  [cancelled, 5],
  [rejected, 6],
]

const noTerms = { peopleNumber: '', workloadMu: '', workQuotation: '' }

/** Farm works of other users that no list shows, because they are in review, rejected, cancelled or over. */
const unlistedRows: [WorkState, Row, approvalComments?: string][] = [
  [inReview, ['harvest-corn', 1, '0009', day, 150, '找3个人瓣玉米', '每人每天150元，管午饭，地在村东头大路边。', { peopleNumber: '3', workQuotation: '150', provideMeals: 1 }]],
  [inReview, ['pick-apples', 1, '0009', day, 130, '苹果下树，急找人！！', '要5个人，一天130元，早上七点到果园门口集合，有车接。',
    { peopleNumber: '5', workQuotation: '130', provideTransportation: '1' }]],
  [inReview, ['weed', 1, '0001', day, 100, '拔草', '蒜地里草大了，找两个人拔两天，一天100块钱，当天结。', { peopleNumber: '2', workQuotation: '100', workloadMu: '2' }]],
  [inReview, ['load-truck', 1, '0001', day, 180, '装蒜', '半挂车已经停在地头，要4个人，有力气的来。', { peopleNumber: '4' }]],
  [inReview, ['spray', 1, '0002', mu, 8, '小麦打药 & 追肥', '30亩，8元/亩，含水量低于50%的地块先打。', { peopleNumber: '1', workloadMu: '30', workQuotation: '8' }]],
  [inReview, ['greenhouse', 5, '0003', day, 120, '大棚里要人，干30天', '打杈绑蔓，活不重，女工也行，每天120元现结。', { workQuotation: '120', workloadMu: '30' }]],
  [rejected, ['load-truck', 6, '0011', day, 300, '一天300元，加微信报名', '轻松活，先交报名费，名额有限。', { workQuotation: '300' }], '不能收报名费，也请写清楚是什么活'],
  [rejected, ['herd-sheep', 4, '0010', day, 0, '出售小尾寒羊', '自家养的小尾寒羊，四十斤左右，价格面议。', noTerms], '这里只发农活，卖东西请到农资商城'],
  [rejected, ['weed', 1, '0001', day, 0, '找人', '干活的来。', noTerms], '请写清楚干什么活、在哪里、多少钱'],
  [cancelled, ['pick-cotton', 1, '0009', mu, 260, '摘棉花找人', '下雨先不摘了，等天晴再说。']],
  [cancelled, ['prune', 2, '0006', day, 160, '桃树剪枝', '六年的桃树，会看树形的来，管午饭。', { provideMeals: 1 }]],
  [ended, ['fish-pond', 3, '0010', day, 170, '起鱼找四个人', '起鱼、拉网、装车，有雨裤。', { peopleNumber: '4' }]],
  [ended, ['plant-seedlings', 1, '0004', mu, 180, '栽辣椒苗', '覆膜打孔栽苗，按亩算钱，栽完就结。']],
]

const firstUnlisted = 800
const firstOfFarmer = 900
const farmersId = (position: number) => `183000000000000${String(9999 - firstOfFarmer - position)}`

/** The id of the farmer's work on which the worker has an enrolment in this state. */
export const sharedWork = (state: EnrolmentState) => farmersId(farmersRows.findIndex(([,, one]) => one === state))

/** A farm work that was never approved gets a new id, so that it starts without views. */
const neverApproved = (state: WorkState) => [inReview, rejected].includes(state) && { id: newId(), releaseTime: '' }

seed('works', ({ users }) => {
  const farmer = users.find(one => one.id === people.farmer.id)!
  const notPublishers: string[] = [farmer.id, people.worker.id, people.expert.id, people.service.id]
  const publishers = users.filter(one => one.verified && !notPublishers.includes(one.id))
  const works = Array.from({ length: rounds * rows.length }, (_, index): StoredWork => {
    const row = rows[(index * 5 + Math.floor(index / rows.length)) % rows.length]!
    const place = villages[Math.floor(stableRandom('work', index) * villages.length)]!
    // The newest is an hour old, the oldest some weeks
    return workOf(index, publishers[(index * 7) % publishers.length]!, place, row, 2 + ((index * 7) % 30), 1 + index * 5 + 4 * stableRandom('time', index))
  })
  const unlisted = unlistedRows.map(([farmState, row, approvalComments], position): StoredWork => {
    const publisher = publishers[(position * 5) % publishers.length]!
    const isOver = farmState === ended
    const work = workOf(firstUnlisted + position, publisher, villages[(position * 3) % villages.length]!, row, isOver ? -5 : 3 + position, (isOver ? 300 : 6) + position * 9)
    return { ...work, farmState, approvalComments, ...neverApproved(farmState) }
  })
  const farmersWorks = farmersRows.map(([farmState, start], position): StoredWork => ({
    ...workOf(firstOfFarmer + position, farmer, villages[0]!, rows[(position * 3) % rows.length]!, start, 24 * Math.max(2 - start, 2) + position),
    ...farmState === published && start <= 0 && { endTime: atHour(2, 18) },
    ...farmState === rejected && { approvalComments: '照片和农活对不上，请换一张' },
    ...neverApproved(farmState),
    farmState,
  }))
  return [...works, ...unlisted, ...farmersWorks].sort((a, b) => b.createTime.localeCompare(a.createTime))
})

// The farm works stay, because workers still find them among their jobs
changedOnClosing('works', { farmState: ended, deleted: true, contactName: '', contactPhone: '' })
