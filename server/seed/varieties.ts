import type { Variety } from '../../src/domain/variety'
import { seed } from '../core/database'
import { stableRandom } from './places'

declare module '../core/database' {
  interface Database {
    varieties: Variety[]
  }
}

type Row = [name: string, crop: string, picture: string, approval: string, year: string, breeder: string, source: string, traits: string, yields: string, growing: string]

const rows: Row[] = [
  ['济麦22', '小麦', 'wheat', '国审麦2006018', '2006', '山东省农业科学院作物研究所', '935024/935106',
    '半冬性，中晚熟，株高72厘米左右，株型紧凑，茎秆弹性好，抗倒伏。', '高产稳产，中抗白粉病，不抗赤霉病。', '10月上中旬播种，每亩基本苗12万到18万，扬花初期防赤霉病。'],
  ['鲁原502', '小麦', 'wheat', '国审麦2011016', '2011', '山东省农业科学院原子能农业应用研究所', '9940168/济麦19',
    '半冬性，中晚熟，成穗率高，穗大粒多。', '产量高，抗倒性中等，不抗赤霉病和纹枯病。', '10月上旬播种，每亩基本苗13万到18万，旺长田注意控旺。'],
  ['百农207', '小麦', 'wheat', '国审麦2013010', '2013', '河南百农种业有限公司', '周16/百农64',
    '半冬性，中晚熟，分蘖力强，茎秆粗壮。', '丰产性好，耐倒春寒能力中等。', '10月8日到20日播种，每亩基本苗12万到20万，防治蚜虫和赤霉病。'],
  ['郑单958', '玉米', 'corn', '国审玉20000009', '2000', '河南省农业科学院粮食作物研究所', '郑58×昌7-2',
    '夏播生育期96天左右，株型紧凑，耐密植，结实性好。', '稳产，适应性广，抗大小斑病，感茎腐病。', '麦收后抢茬播种，每亩4500到5000株，大喇叭口期重施肥。'],
  ['登海605', '玉米', 'corn', '国审玉2010009', '2010', '山东登海种业股份有限公司', 'DH351×DH382',
    '夏播生育期101天左右，果穗长，籽粒黄色马齿型。', '高产，抗倒，感大斑病和瘤黑粉病。', '每亩4000到4500株，适时晚收增产明显。'],
  ['先玉335', '玉米', 'corn', '国审玉2004017', '2004', '铁岭先锋种子研究有限公司', 'PH6WC×PH4CV',
    '夏播生育期98天左右，脱水快，适合籽粒直收。', '高产，风大的地方要防倒伏。', '每亩4000到4500株，增施磷钾肥。'],
  ['中黄13', '大豆', 'soybean', '国审豆2001008', '2001', '中国农业科学院作物研究所', '豫豆8号×中90052-76',
    '夏播生育期100天左右，粒大，适应性广。', '高产，抗倒伏，中抗花叶病毒病。', '6月中下旬播种，每亩1.2万到1.5万株。'],
  ['齐黄34', '大豆', 'soybean', '国审豆2013009', '2013', '山东省农业科学院作物研究所', '诱处4号×86573-16',
    '夏播生育期105天左右，高蛋白，耐涝。', '高产，抗花叶病毒病。', '6月上中旬播种，每亩1.1万到1.3万株。'],
]

const idOf = (kind: number, index: number) => `190${kind}00000000000${String(index + 1).padStart(4, '0')}`
const common = {
  approvedBy: '国家农作物品种审定委员会',
  suitablePlantArea: '黄淮海地区，包括山东省菏泽市',
}

/** The parts from which the varieties of a crop are made up. Each variety gets one of the names, traits and so on. */
type Crop = [crop: string, names: string[], picture: string, letter: string, count: number, traits: string[], yields: string[], growing: string[]]

const crops: Crop[] = [
  ['小麦', ['菏麦', '青禾麦', '曹州麦', '黄河麦'], 'wheat', '麦', 46,
    ['半冬性，中晚熟，株高75厘米左右，株型紧凑，茎秆弹性好。', '半冬性，中熟，分蘖力强，成穗率高，穗层整齐。', '弱春性，早熟，株高70厘米左右，灌浆快，落黄好。'],
    ['两年区试平均亩产580公斤，中抗白粉病，高感赤霉病。', '两年区试平均亩产605公斤，慢条锈病，抗倒伏。', '两年区试平均亩产552公斤，耐倒春寒，感叶锈病。'],
    ['10月上中旬播种，每亩基本苗12万到18万，扬花初期防治赤霉病。', '10月8日到18日播种，返青期蹲苗，拔节期追肥浇水。']],
  ['玉米', ['菏玉', '青禾玉', '曹单'], 'corn', '玉', 20,
    ['夏播生育期99天左右，株型紧凑，耐密植，穗位低。', '夏播生育期102天左右，果穗筒型，籽粒黄色，脱水快。'],
    ['两年区试平均亩产720公斤，中抗茎腐病，感瘤黑粉病。', '两年区试平均亩产695公斤，抗小斑病，抗倒折。'],
    ['麦收后抢茬播种，每亩4500到5000株，大喇叭口期防治玉米螟。', '6月上中旬播种，每亩4200株左右，适时晚收。']],
  ['大豆', ['菏豆', '青禾豆'], 'soybean', '豆', 12,
    ['夏播生育期104天左右，有限结荚，紫花，籽粒圆形。', '夏播生育期101天左右，株高80厘米，底荚高，适合机收。'],
    ['两年区试平均亩产215公斤，中抗花叶病毒病。'],
    ['6月中旬播种，每亩1.2万到1.5万株，鼓粒期遇旱浇水。']],
  ['水稻', ['黄河稻', '青禾稻'], 'rice', '稻', 9,
    ['粳型常规稻，全生育期150天左右，株型适中，米质优。'], ['两年区试平均亩产640公斤，中感稻瘟病。'], ['5月上旬育秧，6月中旬插秧，抽穗前后防治稻瘟病。']],
  ['马铃薯', ['菏薯'], 'potato', '薯', 5,
    ['早熟鲜食，生育期62天左右，薯块椭圆形，黄皮黄肉，芽眼浅。'], ['两年区试平均亩产2300公斤，抗病毒病，感晚疫病。'], ['2月下旬催芽，3月上旬地膜覆盖播种，每亩4500株。']],
]

const geneticallyModifiedCrops = ['玉米', '大豆']

function bred([cropVariety, names, picture, letter, count, ...long]: Crop, kind: number): Variety[] {
  return Array.from({ length: count }, (_, index) => {
    const pick = <T>(all: T[], what: string) => all[Math.floor(stableRandom(cropVariety, index, what) * all.length)]!
    const year = 1996 + Math.floor((index * 29) / count)
    const filed = index % 4 === 3
    const withdrawn = year < 2010 && index % 3 === 0
    return {
      ...common,
      id: idOf(kind + 1, index),
      approvedName: `${names[index % names.length]}${filed ? 300 + index : 10 + index * 2}`,
      approvalId: `${filed ? '鲁引' : '鲁审'}${letter}${year}${String(6001 + index).slice(-4)}`,
      cropVariety,
      approvalYear: String(year),
      geneticallyModified: geneticallyModifiedCrops.includes(cropVariety) && year > 2018 && index % 2 ? 1 : 2,
      exitNot: withdrawn ? 1 : 2,
      launchBatch: withdrawn ? '第三批' : undefined,
      approvedBy: filed ? '山东省农业农村厅' : '山东省农作物品种审定委员会',
      breedingUnit: pick(['菏泽市农业科学院', '青禾种业有限公司', '曹州大学农学院', '牡丹区良种繁育场'], 'breeder'),
      varietySource: `${letter}${100 + index * 7}/${letter}${200 + index * 3}`,
      characteristics: pick(long[0], 'traits'),
      yieldResistance: pick(long[1], 'yield'),
      cultivationMeasure: pick(long[2], 'growing'),
      approvedImages: index % 5 ? `/produce/${picture}.svg` : '',
      varietyType: filed ? 2 : 1,
    }
  })
}

seed('varieties', () => [
  ...rows.map(([approvedName, cropVariety, picture, approvalId, approvalYear, breedingUnit, varietySource, ...long], index): Variety => ({
    ...common,
    id: idOf(0, index),
    approvedName,
    approvalId,
    cropVariety,
    approvalYear,
    geneticallyModified: 2,
    exitNot: 2,
    breedingUnit,
    varietySource,
    characteristics: long[0]!,
    yieldResistance: long[1]!,
    cultivationMeasure: long[2]!,
    approvedImages: `/produce/${picture}.svg,/works/weed.svg`,
    varietyType: 1,
  })),
  ...crops.flatMap(bred),
])
