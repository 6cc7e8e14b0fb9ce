import type { Amount } from '../../src/domain/money'
import { Postage, type Specification, type Supply, SupplyState } from '../../src/domain/supply'
import { changedOnClosing } from '../core/closing'
import { daysAgo, newId, seed } from '../core/database'
import { coldFreight, heavyFreight } from './freight'
import { stableRandom } from './places'
import { people } from './users'

export interface StoredSupply extends Supply {
  /** the former price of a reduced product */
  originalPrice?: Amount
  /** labels joined by "," */
  labelName: string
  /** 1: new, 2: bestseller */
  agriculturalMaterialsLabel: number[]
  createTime: string
  /** Deleted products are kept, because carts refer to them. */
  deleted?: boolean
}

declare module '../core/database' {
  interface Database {
    supplies: StoredSupply[]
    specifications: Specification[]
  }
}

const farmShop = { createBy: people.shopkeeper.id, affiliatedCompany: '1700000000000000002' }
const companyShop = { createBy: people.operator.id, affiliatedCompany: '1700000000000000001' }
const orchard = { createBy: people.neighbour.id, affiliatedCompany: '1700000000000000004' }
const farmer = { createBy: people.farmer.id, affiliatedCompany: '' }
const worker = { createBy: people.worker.id, affiliatedCompany: '' }

const { inReview, takenOff, onSale, rejected, draft, soldOut } = SupplyState

type Row = [category: string, name: string, price: number, unit: string, picture: string, labels?: string, state?: SupplyState]

const goods: [typeof farmShop, Row[]][] = [
  [farmShop, [
    ['种子', '济麦22小麦种子 抗倒伏 25公斤', 118, '袋', 'supplies/wheat-seed', '审定品种,热卖'],
    ['种子', '山农28号小麦良种 25公斤', 125, '袋', 'supplies/wheat-seed', '审定品种'],
    ['种子', '郑单958玉米种子 耐旱 4200粒', 56, '袋', 'supplies/corn-seed', '热卖'],
    ['种子', '登海605玉米种子 大棒 4500粒', 68, '袋', 'supplies/corn-seed'],
    ['种子', '秋白菜种子 抗病 50克', 12, '包', 'supplies/vegetable-seed'],
    ['肥料', '尿素 含氮46% 50公斤', 128, '袋', 'supplies/urea', '厂家直供'],
    ['肥料', '复合肥 15-15-15 硫基 50公斤', 172, '袋', 'supplies/compound-fertilizer', '厂家直供,送到地头'],
    ['肥料', '玉米专用控释肥 28-6-6 40公斤', 145, '袋', 'supplies/compound-fertilizer'],
    ['农药', '吡虫啉 防治蚜虫 100克', 9.5, '瓶', 'supplies/pesticide'],
    ['农药', '戊唑醇 小麦赤霉病 白粉病 500毫升', 32, '瓶', 'supplies/pesticide', '热卖'],
    ['除草剂', '小麦田苗后除草剂 阔叶草 200毫升', 15, '瓶', 'supplies/herbicide'],
    ['除草剂', '玉米苗后除草剂 一遍净 300毫升', 18, '瓶', 'supplies/herbicide'],
    ['地膜', '黑色除草地膜 1.2米宽 400米', 66, '卷', 'supplies/mulch-film'],
    ['农具', '锰钢锄头 加厚 木柄', 28, '把', 'supplies/hoe'],
    ['饲料', '育肥羊饲料 颗粒 40公斤', 138, '袋', 'supplies/feed'],
  ]],
  [companyShop, [
    ['肥料', '腐熟有机肥 羊粪 颗粒 40公斤', 38, '袋', 'supplies/organic-fertilizer', '绿色'],
    ['肥料', '水溶肥 20-20-20 冲施 5公斤', 55, '桶', 'supplies/compound-fertilizer'],
    ['灌溉器材', '贴片式滴灌带 16毫米 1000米', 168, '卷', 'supplies/drip-tape', '节水'],
    ['灌溉器材', '微喷带 大棚蔬菜 100米', 45, '卷', 'supplies/drip-tape'],
    ['植保器械', '20升电动背负式喷雾器', 185, '台', 'supplies/knapsack-sprayer', '一年保修'],
  ]],
  [orchard, [
    ['水果', '红富士苹果 果园现摘 10斤', 39.9, '箱', 'produce/apple', '现摘现发,坏果包赔'],
    ['水果', '黄桃 软糯香甜 5斤', 26.8, '箱', 'produce/peach', '现摘现发,坏果包赔'],
    ['水果', '阳光玫瑰葡萄 3斤', 36, '箱', 'produce/grape', '坏果包赔'],
    ['水果', '大棚草莓 2斤', 45, '箱', 'produce/strawberry', '热卖,坏果包赔'],
    ['瓜类', '沙土地西瓜 2个 约16斤', 29.9, '份', 'produce/watermelon', '坏果包赔'],
    ['蔬菜', '新鲜番茄 沙瓤 5斤', 19.9, '箱', 'produce/tomato'],
    ['蔬菜', '农家大白菜 10斤', 12.8, '份', 'produce/cabbage'],
    ['禽蛋', '散养土鸡蛋 30枚', 35, '盒', 'produce/egg', '散养'],
  ]],
  [farmer, [
    ['葱姜蒜', '当年紫皮大蒜 10斤', 46, '袋', 'produce/garlic', '自家种'],
    ['粮油', '石磨小麦面粉 10斤', 32, '袋', 'produce/wheat', '自家种'],
    ['粮油', '新玉米糁 5斤', 14, '袋', 'produce/corn'],
    ['蔬菜', '黄心土豆 10斤', 16, '袋', 'produce/potato'],
    ['花卉', '牡丹花苗 四年生 洛阳红', 35, '棵', 'produce/peony'],
  ]],
  [worker, [
    ['葱姜蒜', '自晒干辣椒 2斤', 24, '袋', 'produce/chilli', '自家种'],
    ['粮油', '新黄豆 5斤', 22, '袋', 'produce/soybean', '自家种'],
  ]],
  [farmShop, [
    ['种子', '黑小麦种子 25公斤', 136, '袋', 'supplies/wheat-seed', '', takenOff],
    ['农药', '阿维菌素 200毫升', 21, '瓶', 'supplies/pesticide', '', takenOff],
    ['肥料', '磷酸二铵 50公斤', 215, '袋', 'supplies/compound-fertilizer', '', soldOut],
    ['农具', '不锈钢手持播种器', 75, '把', 'supplies/hoe', '', inReview],
    ['地膜', '白色地膜 0.8米宽 500米', 58, '卷', 'supplies/mulch-film', '', rejected],
    ['种子', '春萝卜种子 30克', 9, '包', 'supplies/vegetable-seed', '', draft],
    ['饲料', '蛋鸡饲料 40公斤', 126, '袋', 'supplies/feed', '', draft],
  ]],
]

/** by category */
const descriptions: Record<string, string> = {
  种子: '当季新种，发芽率高，随货带票', 肥料: '足斤足两，可以送到地头', 农药: '三证齐全，附用量说明', 除草剂: '三证齐全，附用量说明',
  地膜: '厚薄均匀，不易撕破', 灌溉器材: '出水均匀，配齐接头', 农具: '结实耐用，拿着不累手', 植保器械: '全国联保，教会为止', 饲料: '适口性好，长膘快',
  粮油: '自家地里种的，不掺陈粮', 蔬菜: '早上现摘，当天发货', 水果: '熟了再摘，坏果包赔', 瓜类: '沙瓤脆甜，坏一个赔一个', 葱姜蒜: '晒干去泥，能放一冬',
  禽蛋: '林下散养，每天现捡', 花卉: '带土发货，包成活',
}

/** The postage of some fertilisers and fruits depends on province and quantity. */
const templateOf = (category: string, index: number) =>
  (category === '肥料' && index % 2 ? heavyFreight : category === '水果' && index % 2 ? coldFreight : '')

seed('supplies', ({ categories, enterprises, users }) => {
  const rows = goods.flatMap(([seller, its]) => its.map(row => ({ seller, row })))
  return rows.map(({ seller, row: [category, name, price, unit, picture, labels = '', state = onSale] }, index): StoredSupply => {
    const templateId = templateOf(category, index)
    const isFree = index % 2 === 0
    return {
      // A product that was never on sale gets a new id, so that it starts without views and sales
      id: [inReview, rejected, draft].includes(state) ? newId() : `181000000000000${String(index + 1).padStart(4, '0')}`,
      agriculturalMaterialName: name,
      agriculturalMaterialType: categories.find(one => one.name === category && one.code.startsWith('C07'))!.id,
      agriculturalMaterialPrice: price,
      originalPrice: index % 3 ? undefined : Math.ceil(price * 1.2),
      dwName: unit,
      details: descriptions[category]!,
      address: picture.startsWith('supplies') ? '山东临沂' : '山东菏泽',
      agriculturalMaterialsPhoto: `/${picture}.svg,/places/${picture.startsWith('supplies') ? 'field-wheat' : 'orchard'}.svg`,
      detailedDiagram: `/${picture}.svg`,
      registeredAddress: enterprises.find(one => one.id === seller.affiliatedCompany)?.registeredAddress ?? '山东省菏泽市牡丹区青禾村东地',
      telephoneContact: users.find(one => one.id === seller.createBy)!.phone,
      promiseToShip: String(1 + (index % 3)),
      distributionService: templateId ? Postage.byTemplate : isFree ? Postage.free : Postage.flat,
      expressFee: templateId || isFree ? 0 : 8,
      templateId,
      noReason: picture.startsWith('supplies') ? 'true' : 'false',
      labelName: labels,
      agriculturalMaterialsLabel: [index % 4 ? [] : 1, labels.includes('热卖') ? 2 : []].flat(),
      productStatus: state,
      ...seller,
      // Mixes the shops' products in lists that are sorted by time
      createTime: daysAgo(10 + ((index * 17) % rows.length) * 2, index % 7),
    }
  })
})

export const stockWord = (pieces: number) => (pieces ? '有货' : '无货')

seed('specifications', ({ supplies }) =>
  supplies.flatMap((product, index) =>
    [1, 3, 10].slice(0, 1 + (index % 3)).map((pieces, sizeIndex): Specification => {
      // Some large packs are sold out, and of others there are fewer left than a buyer has to order
      const [start, left] = sizeIndex === 2 && index % 2 ? [1, 0] : sizeIndex === 2 ? [5, 3] : [1, Math.round(20 + 300 * stableRandom(product.id, sizeIndex))]
      const stock = product.productStatus === soldOut ? 0 : left
      return {
        id: `182${product.id.slice(3, -1)}${sizeIndex}${product.id.slice(-1)}`,
        agriculturalMeansProduction: product.id,
        formName: pieces === 1 ? `1${product.dwName}` : `${pieces}${product.dwName}装`,
        specificationUnitPrice: Math.round(Number(product.agriculturalMaterialPrice) * pieces * (1 - sizeIndex * 0.03) * 10) / 10,
        startingSalesQuantity: start,
        currentInventory: stock,
        inventoryStatus: stockWord(stock),
        specificationImage: product.agriculturalMaterialsPhoto.split(',')[0]!,
      }
    }),
  ))

changedOnClosing('supplies', { productStatus: takenOff, telephoneContact: '' })
