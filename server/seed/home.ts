import type { AppPackage, Banner, FunctionModule } from '../../src/domain/home'
import { changedOnClosing } from '../core/closing'
import { seed } from '../core/database'
import { festival } from './promotions'

declare module '../core/database' {
  interface Database {
    modules: FunctionModule[]
    banners: Banner[]
    hotWords: string[]
    appPackages: AppPackage[]
    /** functions that users have opened */
    visits: { userId: string; moduleName: string; operation: number; createTime: string }[]
    splash: { picture: string; pathType: string; path: string }
  }
}

const tiles: [name: string, icon: string, route: string][] = [
  ['农忙互助', 'help', '/pages/secondaryPage/busyFarming'],
  ['找农机', 'machine', '/pages/secondaryPage/machinery?type=1'],
  ['我的农机', 'own-machine', '/pages/management/management'],
  ['买农资', 'supplies', '/pages/amachinery/list'],
  ['农产品', 'produce', '/pages/farmProduce/farmProduce'],
  ['灌溉井房', 'well', '/pages/mine/map/map'],
  ['我的水卡', 'own-card', '/pages/mine/waterCard/waterCard'],
  ['水卡教程', 'card', '/pages/useWaterCard/index'],
  ['今日行情', 'price', '/pages/agriculturalProducts/agriculturalProducts'],
  ['天气预报', 'weather', '/pages/weather/index'],
  ['叶镜识物', 'photo', '/pages/photoRecognition/photoRecognition'],
  ['陌上问诊', 'expert', '/pages/medical/medical'],
  ['知识库', 'book', '/pages/knowledge/knowledge-base/knowledge-base'],
  ['农业资讯', 'news', '/pages/information/information-master/information-master'],
  ['找地种', 'land', '/pages/landRent/landRent'],
  ['发布土地', 'publish-land', '/pages/landRent/publishLand/publishLand'],
  ['专家认证', 'certificate', '/pages/asExperts/asExperts'],
  ['年货节', 'festival', `/pages/newYearGoods/newYearGoods?id=${festival}`],
  ['商家入驻', 'shop', '/pages/settleIn/settleIn'],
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

seed('splash', () => ({ picture: '/splash.svg', pathType: 'in', path: '/pages/secondaryPage/newMachineryMap/newMachineryMap' }))
