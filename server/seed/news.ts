import type { NewsArticle } from '../../src/domain/news'
import { daysAgo, seed } from '../core/village'
import { people } from './users'

declare module '../core/village' {
  interface Village {
    /** the newest first */
    news: NewsArticle[]
  }
}

type Row = [title: string, summary: string, picture: string, labels: string, days: number, paragraphs: string[]]

const rows: Row[] = [
  ['冬前麦田管理，抓好浇水、除草、镇压三件事', '苗情差不多，管法不一样：旺苗控、弱苗促、壮苗稳。', 'places/field-wheat', '2,5', 0, [
    '今年麦播整体适期，多数地块是壮苗。农技员到地头看了一圈，提醒大家先分苗情再动手。',
    '土壤偏干、坷垃多的地块，夜冻昼消时浇越冬水，每亩40方左右，浇后及时划锄。旺长的地块先镇压，不急着浇。',
    '杂草多的地块趁白天10℃以上打除草剂，寒流前后三天不要打。',
  ]],
  ['农机购置补贴怎么申请？先买后补，四步走', '自己选机、自己谈价，带齐三样东西去办。', 'machines/tractor', '2,4', 2, [
    '买机器的补贴是先购机、后申请。第一步，在补贴目录里选中机型，和经销商谈好价钱，留好发票。',
    '第二步，带身份证、银行卡和发票，到乡镇农业服务窗口或用手机提交申请。第三步，工作人员核验机器和铭牌。第四步，公示没有异议后，补贴直接打到卡里。',
    '提醒一句：任何人让您先交“手续费”才给补贴，都是骗人的。具体金额以当地当年的公告为准。',
  ]],
  ['合作社秋收忙：二十多台机器排着队下地', '小块地凑在一起约，机器少跑路，价钱也好谈。', 'machines/corn-harvester', '1,3', 5, [
    '天不亮，合作社院里的收割机就热了车。机手说，今年约机器的人多，连片的地一天能收七十来亩。',
    '地块小的农户和邻居商量好一起约，机器不用来回转场，每亩能省几块钱。',
  ]],
  ['大蒜存冷库还是现在卖？算清三笔账', '库租、损耗、占用的钱，一样都不能漏。', 'produce/garlic', '1,4', 8, [
    '蒜价天天有变化，存不存要先算账：一是库租和装卸，二是几个月的损耗，三是压着的本钱。',
    '三笔加起来摊到每斤，再看行情涨不涨得过它。拿不准的，先卖一半，留一半。',
  ]],
  ['冬天大棚防雪防火，这几处每天看一眼', '棚膜、立柱、电线、炉子。', 'places/greenhouse', '2,3', 11, [
    '下雪时随下随扫，别等压实；立柱松了及时加固。棚里电线不要拖在湿地上，保温被离灯泡远一点。',
    '生炉子加温一定装好烟筒，人别在棚里过夜，防止煤气中毒。',
  ]],
]

seed('news', () => rows.map(([informationName, informationalTitle, picture, informationLabels, days, paragraphs], index) => ({
  id: `191000000000000${String(99 - index).padStart(4, '0')}`,
  informationName,
  informationalTitle,
  // The picture stands behind the first paragraph
  informationalContent: paragraphs.toSpliced(1, 0, `<img src="/files/${picture}.svg" alt="">`).map(one => `<p>${one}</p>`).join(''),
  promotionalImage: `/${picture}.svg`,
  vozPath: '',
  sourceInformation: '青禾村农技服务站',
  sourceAvatar: '/people/man-4.svg',
  sourceRegion: '山东菏泽',
  informationLabels,
  releaseTime: daysAgo(days, 3),
  updateTime: daysAgo(days, 3),
  createBy: people.expert.id,
})))
