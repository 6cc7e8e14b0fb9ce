import type { Variety } from '../../src/domain/variety'
import { seed } from '../core/village'

declare module '../core/village' {
  interface Village {
    varieties: Variety[]
  }
}

type Row = [name: string, crop: string, picture: string, approval: string, year: string, breeder: string, source: string, traits: string, yields: string, growing: string]

const rows: Row[] = [
  ['济麦22', '小麦', 'wheat', '国审麦2006018', '2006', '山东省农业科学院作物研究所', '935024/935106', '半冬性，中晚熟，株高72厘米左右，株型紧凑，茎秆弹性好，抗倒伏。', '高产稳产，中抗白粉病，不抗赤霉病。', '10月上中旬播种，每亩基本苗12万到18万，扬花初期防赤霉病。'],
  ['鲁原502', '小麦', 'wheat', '国审麦2011016', '2011', '山东省农业科学院原子能农业应用研究所', '9940168/济麦19', '半冬性，中晚熟，成穗率高，穗大粒多。', '产量高，抗倒性中等，不抗赤霉病和纹枯病。', '10月上旬播种，每亩基本苗13万到18万，旺长田注意控旺。'],
  ['百农207', '小麦', 'wheat', '国审麦2013010', '2013', '河南百农种业有限公司', '周16/百农64', '半冬性，中晚熟，分蘖力强，茎秆粗壮。', '丰产性好，耐倒春寒能力中等。', '10月8日到20日播种，每亩基本苗12万到20万，防治蚜虫和赤霉病。'],
  ['郑单958', '玉米', 'corn', '国审玉20000009', '2000', '河南省农业科学院粮食作物研究所', '郑58×昌7-2', '夏播生育期96天左右，株型紧凑，耐密植，结实性好。', '稳产，适应性广，抗大小斑病，感茎腐病。', '麦收后抢茬播种，每亩4500到5000株，大喇叭口期重施肥。'],
  ['登海605', '玉米', 'corn', '国审玉2010009', '2010', '山东登海种业股份有限公司', 'DH351×DH382', '夏播生育期101天左右，果穗长，籽粒黄色马齿型。', '高产，抗倒，感大斑病和瘤黑粉病。', '每亩4000到4500株，适时晚收增产明显。'],
  ['先玉335', '玉米', 'corn', '国审玉2004017', '2004', '铁岭先锋种子研究有限公司', 'PH6WC×PH4CV', '夏播生育期98天左右，脱水快，适合籽粒直收。', '高产，风大的地方要防倒伏。', '每亩4000到4500株，增施磷钾肥。'],
  ['中黄13', '大豆', 'soybean', '国审豆2001008', '2001', '中国农业科学院作物研究所', '豫豆8号×中90052-76', '夏播生育期100天左右，粒大，适应性广。', '高产，抗倒伏，中抗花叶病毒病。', '6月中下旬播种，每亩1.2万到1.5万株。'],
  ['齐黄34', '大豆', 'soybean', '国审豆2013009', '2013', '山东省农业科学院作物研究所', '诱处4号×86573-16', '夏播生育期105天左右，高蛋白，耐涝。', '高产，抗花叶病毒病。', '6月上中旬播种，每亩1.1万到1.3万株。'],
]

seed('varieties', () => rows.map(([approvedName, cropVariety, picture, approvalId, approvalYear, breedingUnit, varietySource, ...long], index) => ({
  id: `190000000000000${String(index + 1).padStart(4, '0')}`,
  approvedName,
  approvalId,
  cropVariety,
  approvalYear,
  geneticallyModified: 2,
  exitNot: 2,
  launchBatch: '',
  approvedBy: '国家农作物品种审定委员会',
  breedingUnit,
  varietySource,
  suitablePlantArea: '黄淮海地区，包括山东省菏泽市',
  characteristics: long[0]!,
  yieldResistance: long[1]!,
  cultivationMeasure: long[2]!,
  approvedImages: `/produce/${picture}.svg`,
  varietyType: 1,
})))
