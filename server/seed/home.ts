import type { Coupon } from '../../src/domain/coupon'
import type { AppPackage, Banner, FunctionModule } from '../../src/domain/home'
import { changedOnClosing, removedOnClosing } from '../core/closing'
import { daysAgo, seed } from '../core/village'
import { people } from './users'

declare module '../core/village' {
  interface Village {
    modules: FunctionModule[]
    banners: Banner[]
    hotWords: string[]
    appPackages: AppPackage[]
    /** what people hold, by user id */
    coupons: (Coupon & { createBy: string })[]
    /** which functions people have used */
    visits: { userId: string; moduleName: string; operation: number }[]
  }
}

const tiles: [name: string, icon: string, route: string][] = [
  ['农忙互助', 'help', '/pages/secondaryPage/busyFarming'],
  ['找农机', 'machine', '/pages/secondaryPage/machinery?type=1'],
  ['买农资', 'supplies', '/pages/amachinery/list'],
  ['农产品', 'produce', '/pages/farmProduce/farmProduce'],
  ['灌溉设备', 'well', '/pages/mine/map/map'],
  ['灌溉卡', 'card', '/pages/mine/waterCard/waterCard'],
  ['今日行情', 'price', '/pages/agriculturalProducts/agriculturalProducts'],
  ['天气预报', 'weather', '/pages/weather/index'],
  ['叶镜识物', 'photo', '/pages/photoRecognition/photoRecognition'],
  ['陌上问诊', 'expert', '/pages/medical/medical'],
  ['知识库', 'book', '/pages/knowledge/knowledge-base/knowledge-base'],
  ['农业资讯', 'news', '/pages/information/information-master/information-master'],
  ['找地种', 'land', '/pages/landRent/landRent'],
  ['年货节', 'festival', '/pages/newYearGoods/newYearGoods'],
  ['人才市场', 'jobs', '/pages/talentMarket/index'],
  ['农业保险', 'insurance', ''],
]

seed('modules', () => tiles.map(([name, icon, route]) => ({ name, image: `/tiles/${icon}.svg`, route })))

seed('banners', () => [
  { bannerPath: '/banners/harvest.svg', orientation: 'in', hyperlink: '/pages/secondaryPage/machinery?type=1' },
  { bannerPath: '/banners/helpers.svg', orientation: 'in', hyperlink: '/pages/secondaryPage/busyFarming' },
  { bannerPath: '/banners/supplies.svg', orientation: 'in', hyperlink: '/pages/amachinery/list' },
  { bannerPath: '/banners/irrigation.svg', orientation: 'out', hyperlink: 'https://www.moa.gov.cn/' },
])

seed('visits', () => [])
changedOnClosing('visits', { userId: '' }, 'userId')

seed('hotWords', () => ['小麦收割机', '复合肥', '摘苹果', '玉米种子', '植保无人机', '大棚', '大蒜', '滴灌带'])

seed('appPackages', () => [{ appVersionCode: 153, appVersion: '1.5.3', installationPackage: '/splash.svg', updateInstructions: '修复了一些问题' }])

seed('coupons', () => {
  const holders = [people.farmer, people.neighbour, people.worker].map(one => one.id)
  const kinds: Partial<Coupon>[] = [
    { couponType: '满减券', couponAmount: 20, couponName: '化肥种子满200元立减', suitCategory: 'material', couponNumber: 500 },
    { couponType: '折扣券', discountRate: 8, couponName: '秋收秋种农机作业八折', suitCategory: 'machine', couponNumber: 300 },
    { couponType: '满减券', couponAmount: 30, couponName: '农机作业满500元立减', suitCategory: 'machine', couponNumber: 200 },
    { couponType: '满减券', couponAmount: 5, couponName: '农产品尝鲜', suitCategory: 'material', couponNumber: 1000 },
  ]
  return holders.flatMap((createBy, holder) => kinds.map((kind, index) => ({
    id: `185000000000000000${index + 1}`,
    couRecId: `18600000000000000${holder + 1}${index + 1}`,
    activityId: '1870000000000000001',
    writeOffStart: daysAgo(5),
    writeOffEnd: daysAgo(-25),
    expire: 0,
    userInstruction: '每单限用一张，不和其他优惠同时使用。',
    createBy,
    ...kind,
  })))
})
removedOnClosing('coupons')
