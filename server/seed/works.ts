import { type FarmWork, WorkState } from '../../src/domain/farmWork'
import { changedOnClosing } from '../core/closing'
import { daysAgo, seed } from '../core/village'
import { beside } from './areas'
import { steady, villages } from './places'
import { people } from './users'

declare module '../core/village' {
  interface Village {
    /** the newest first */
    works: FarmWork[]
  }
}

/** Picture, industry, job types, unit (1 a day, 2 a mu), price, then title and details. */
type Row = [picture: string, industry: number, jobs: string, unit: number, price: number, title: string, details: string]

const rows: Row[] = [
  ['harvest-corn', 1, '0009', 1, 150, '找人掰玉米', '玉米地连成一片，早上六点半到地头，中午管一顿饭。自带手套。'],
  ['pick-apples', 1, '0009,0006', 1, 130, '果园摘苹果招工', '苹果套袋的，轻拿轻放，会分大小果的优先。有车接送。'],
  ['greenhouse', 5, '0003,0006', 1, 120, '蔬菜大棚长期用工', '番茄大棚打杈、绑蔓、摘果，活不重，长期干，每天现结。'],
  ['weed', 1, '0001', 1, 100, '大蒜地拔草找人', '大蒜地里拔草，带小板凳。女工也行，五个人以上结伴来更好。'],
  ['spray', 1, '0002', 2, 8, '小麦打药，有无人机的来', '小麦返青期打除草剂，药我出，地平整没有电线杆。'],
  ['plant-seedlings', 1, '0004,0013', 2, 180, '栽辣椒苗找熟手', '覆膜打孔栽苗，按亩算钱，当天栽多少结多少。'],
  ['load-truck', 1, '0001', 1, 180, '装车工，装大蒜', '四十斤一袋，装半挂车，有力气的男工，两小时左右一车。'],
  ['pack-vegetables', 6, '0011', 1, 110, '蔬菜分拣装箱', '在冷库门口分拣装箱，坐着干，穿厚一点。'],
  ['prune', 2, '0006', 1, 160, '桃树冬剪师傅', '六年的桃树，会看树形会下剪子，工具自带，管午饭。'],
  ['herd-sheep', 4, '0010', 1, 120, '羊场找喂羊的', '三百来只羊，添草添料打扫圈舍，可以住场里。'],
  ['fish-pond', 3, '0010,0001', 1, 170, '起鱼找帮手', '清早四点起鱼，拉网装车，有雨裤，会水的优先。'],
  ['pick-cotton', 1, '0009', 2, 260, '摘棉花，按亩包', '棉花全开了，趁天好赶紧摘，包工包料袋。'],
  ['harvest-corn', 1, '0009', 2, 90, '玉米地小，机器进不去，找人收', '地头窄收割机进不去，掰棒子带砍秸秆，按亩算。'],
  ['plant-seedlings', 2, '0005,0014', 1, 140, '栽杨树苗', '坑已经挖好，扶苗填土浇水，活干完就结账。'],
  ['greenhouse', 5, '0015', 1, 220, '搭大棚，要会焊的', '新建四个冷棚，会焊接的两个，小工三个，工钱分开算。'],
  ['weed', 1, '0012,0001', 1, 110, '撒有机肥', '有机肥已经拉到地头，三十亩地撒匀，两天干完。'],
  ['pick-apples', 1, '0009', 1, 125, '摘葡萄、剪果穗', '葡萄园剪果装筐，有棚不晒，认真细心就行。'],
  ['load-truck', 6, '0011,0001', 1, 160, '粮食收购点扛包', '收玉米旺季，过磅、灌袋、码垛，干一天结一天。'],
  ['prune', 1, '0006,0003', 1, 130, '牡丹田修剪平茬', '牡丹平茬、清园，懂花木的优先，不懂的现场教。'],
  ['spray', 1, '0002', 1, 150, '果园打药，会开打药机', '三十亩苹果园清园打石硫合剂，有防护服。'],
  ['pack-vegetables', 1, '0009,0011', 1, 120, '收白菜装网袋', '白菜砍根去老叶装网袋，一人一天一百二到一百五。'],
  ['herd-sheep', 4, '0010', 1, 150, '养殖场出栏帮忙', '出栏那天帮忙赶羊过秤装车，半天活给整天钱。'],
  ['weed', 1, '0004,0001', 2, 120, '小麦浇地找人看水', '机井浇地换垄看水，晚上也有人替班，一亩地算钱。'],
  ['pick-cotton', 1, '0009,0001', 1, 115, '拾棉花捡地膜', '棉花收完捡地膜，一天五亩左右，三四个人正好。'],
]

const people3 = ['2', '3', '5', '8', '10', '15']
/** Three rounds over the rows: the same work comes up again in another village. */
const rounds = 4

seed('works', ({ users }) => {
  const publishers = users.filter(one => one.verified && one.id !== people.worker.id && one.id !== people.expert.id)
  return Array.from({ length: rounds * rows.length }, (_, index): FarmWork => {
    const [picture, industry, jobs, unit, price, title, details] = rows[(index * 5 + Math.floor(index / rows.length)) % rows.length]!
    const publisher = publishers[(index * 11) % publishers.length]!
    const village = villages[Math.floor(steady('work', index) * villages.length)]!
    const [longitude, latitude] = beside(village.point, index + 1, 0.001)
    const quotation = unit === 1 ? Math.round(price / 10 + 4 * steady('price', index) - 2) * 10 : price
    // The newest came an hour ago, the oldest are some weeks old
    const created = daysAgo(0, 1 + index * 5 + 4 * steady('time', index))
    return {
      id: `183000000000000${String(9999 - index)}`,
      createBy: publisher.id,
      workTitle: title,
      workDetails: details,
      workplacePhoto: `/works/${picture}.svg`,
      chineseAddress: village.address,
      mapLatitude: latitude,
      mapLongitude: longitude,
      contactName: publisher.realname,
      contactPhone: publisher.phone,
      peopleNumber: people3[index % people3.length]!,
      workloadMu: String(5 + Math.round(40 * steady('mu', index))),
      workQuotation: String(quotation),
      lowestPrice: index % 6 === 4 ? Math.round(quotation * 0.08) * 10 : undefined,
      workloadUnit: unit,
      startTime: daysAgo(-2 - (index % 5)),
      endTime: daysAgo(-5 - (index % 5)),
      settlementMethod: unit === 1 ? '1' : '2',
      provideTransportation: String(1 + (index % 4)),
      provideMeals: index % 2,
      industryRequired: String(industry),
      industryProfession: jobs,
      jobRequirement: index % 3 ? '1,2' : '1',
      farmState: WorkState.published,
      createTime: created,
      releaseTime: created,
    }
  })
})

// Whoever worked there still finds it among their jobs
changedOnClosing('works', { farmState: WorkState.ended, contactName: '', contactPhone: '' })
