import type { NewsArticle } from '../../src/domain/news'
import { chime } from '../core/chime'
import { daysAgo, seed, type Database } from '../core/database'
import type { Mark } from './marks'
import { stableRandom } from './places'
import { producePrices } from './producePrices'
import { people, type Person } from './users'

export interface StoredArticle extends NewsArticle {
  /** id of its category */
  knowLedgeId: string
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    news: StoredArticle[]
  }
}

type Source = [name: string, picture: string, account: Person]
const village: Source = ['青禾村村民委员会', 'places/village', 'operator']
const station: Source = ['青禾村农技服务站', 'people/man-4', 'expert']
/** by category */
const sources: Record<string, Source> = {
  惠农政策: village,
  种植: station,
  养殖: station,
  农机动态: ['大力农机专业合作社', 'machines/tractor', 'driver'],
  市场行情: ['青禾集贸市场', 'places/shop', 'shopkeeper'],
  气象: station,
  乡里乡亲: ['青禾村广播站', 'people/man-5', 'neighbour'],
  通知: ['青垄禾', 'places/warehouse', 'operator'],
}

const priceBoard = () => `<table>${producePrices(daysAgo(1).slice(0, 10)).slice(4, 12)
  .map(one => `<tr><td>${one.productsName}</td><td>${one.productsPrice} 元/斤</td></tr>`).join('')}</table>`

/** Id of the article that the app's setting `noticeArticleId` refers to. */
const noticeId = '5f2c8e0b7d9a41f6b3e4a1c7d8025e96'

/** Each line of the body is a paragraph, or HTML. */
type Row = [category: string, days: number, labels: string, title: string, summary: string, pictures: string, body: string, id?: string]

const rows: Row[] = [
  ['种植', 0, '5,3', '冬前麦田，抓好三件事', '浇水、除草、镇压，一样别落下。苗情不同，管法也不同：旺苗控、弱苗促、壮苗稳。', 'places/field-wheat', `
今年麦播整体适期，多数地块是壮苗。农技员到地头看了一圈，提醒大家先分苗情再动手。
土壤偏干、坷垃多的地块，夜冻昼消时浇越冬水，每亩40方左右，浇后及时划锄。旺长的地块先镇压，不急着浇。
杂草多的地块趁白天10℃以上打除草剂，寒流前后三天不要打。`],
  ['通知', 0, '3', '3号机井后天检修，停水半天', '', '', `
后天上午8点到12点，3号机井换泵检修，西地各条管线停水。
急着浇地的，可以今明两天先浇，也可以用2号机井。水卡余额不受影响，来水后照常刷卡。`],
  ['气象', 1, '2,3', '周末大风，大棚今晚加固', '气温一下子降八度。压膜绳、棚门、保温被，三处先看。', 'places/greenhouse', `
周六夜里起有五到六级偏北风，气温要降八度左右，后半夜最冷。
压膜绳松的今晚拉紧，破口用胶带补上。背风一侧的棚门也要闩牢，大棚多半是从门口被掀起来的。
保温被早点放，第二天太阳出来再揭。浇水、打药都往后推两天。`],
  ['市场行情', 1, '3,4', '昨天大集的菜价都在这', '大蒜、白菜、番茄，地头货的价钱。早市和晚市差一两毛。', 'produce/garlic produce/cabbage produce/tomato', `
下面是昨天大集上记下的价钱，都是地头货，不带包装。
${priceBoard()}
整车走的可以再谈。下个大集还是老地方，早上六点开秤，卖菜的往东头排，别堵了路口。`],
  ['惠农政策', 2, '2,3', '农机购置补贴怎么申请？', '先买后补，四步走。自己选机、自己谈价，带齐三样东西去办。', 'machines/tractor', `
买机器的补贴是先购机、后申请。第一步，在补贴目录里选中机型，和经销商谈好价钱，留好发票。
第二步，带身份证、银行卡和发票，到乡镇农业服务窗口或用手机提交申请。第三步，工作人员核验机器和铭牌。第四步，公示没有异议后，补贴直接打到卡里。
提醒一句：任何人让您先交“手续费”才给补贴，都是骗人的。具体金额以当地当年的公告为准。`],
  ['乡里乡亲', 3, '1,3', '村里的夜校开课了', '头一讲是手机。四十多人坐满了村委会的大屋，年纪最大的七十一。', 'places/village', `
晚上七点，村委会的灯亮着。头一讲教大家用手机看天气、交水费、约农机。
“以前浇地得跑去问轮到谁，现在点两下就知道。”坐在头排的老刘边说边记，本子写了两页。
夜校每周三晚上开课，不收钱，带上手机和老花镜就行。下周讲怎么认骗子电话。`],
  ['养殖', 4, '1,3', '羊圈过冬，先堵贼风', '羊不怕冷，怕的是湿和穿堂风。堵严北墙，铺上干草，水要温的。', 'works/herd-sheep', `
羊毛厚，零下几度冻不着，最怕地湿和贼风。北墙的缝用草帘堵严，南面留着通气。
垫草湿了就换，每天喝温水。怀羔的母羊别喂带冰碴的草料，容易掉羔。
草料发霉就扔，别心疼：一捆霉草省下的，还不够请一回兽医。`],
  ['农机动态', 5, '1,3', '二十多台机器排队下地', '合作社秋收忙。小块地凑在一起约，机器少跑路，价钱也好谈。', 'machines/corn-harvester', `
天不亮，合作社院里的收割机就热了车。机手说，今年约机器的人多，连片的地一天能收七十来亩。
<video src="/files/films/harvest.mp4" controls></video>
地块小的农户和邻居商量好一起约，机器不用来回转场，每亩能省几块钱。`],
  ['惠农政策', 6, '2,4', '小麦保险，没上的抓紧', '冻害、倒伏、病虫害都在保，出险先拍照。', '', `
小麦保险的保费财政出大头，自己只交一小部分。带身份证和银行卡到村委会登记，流转来的地谁种谁保。
出了灾先拍照、别急着翻地，当天给保险公司和村里打电话，等人来看过再收拾。
每亩交多少、赔多少，以今年的保险单为准，签字前看清楚亩数。`],
  ['市场行情', 8, '1,3', '大蒜存冷库还是现在卖？', '算清三笔账：库租、损耗、占用的钱，一样都不能漏。', 'produce/garlic', `
蒜价天天有变化，存不存要先算账：一是库租和装卸，二是几个月的损耗，三是压着的本钱。
三笔加起来摊到每斤，再看行情涨不涨得过它。拿不准的，先卖一半，留一半。`],
  ['气象', 11, '3,4', '大棚防雪防火看四处', '棚膜、立柱、电线、炉子，每天转一圈，看一眼。', 'places/greenhouse', `
下雪时随下随扫，别等压实；立柱松了及时加固。棚里电线不要拖在湿地上，保温被离灯泡远一点。
生炉子加温一定装好烟筒，人别在棚里过夜，防止煤气中毒。`],
  ['养殖', 13, '3,4', '蛋鸡冬天不下蛋？补光', '天短了，鸡见光少。补光、通风、温水，三样都不花大钱。', 'produce/egg', `
天短了，鸡见光少，下蛋就少。早晚开灯补一补，一天凑够十六个小时，开灯关灯的钟点固定，别忽早忽晚。
通风放在中午，开南窗十来分钟。闻着呛眼睛，就是该通风了。
水别结冰，料里多加一把玉米，天冷鸡吃得多。`],
  ['乡里乡亲', 16, '1,4', '回村种草莓的年轻人', '头一年交学费，第二年回本。三个年轻人，六个棚，一本写满的记事本。', 'produce/strawberry places/greenhouse works/pack-vegetables', `
南地的六个大棚，是三个回村的年轻人包下的。头一年浇水太勤，烂了根，赔了两万多。
第二年他们学乖了：棚里挂温度计，浇水记日子，拿不准就拍照问农技员。头茬果上市，早上摘，中午就送到城里。
“最难的不是种，是天天都得在。”说这话时，他们正蹲在棚里数花。`],
  ['通知', 18, '2', '60岁以上老人下周免费体检', '', '', `
村卫生室从下周一起给60岁以上的老人体检，量血压、查血糖、做心电图，不收钱。
早上空着肚子来，带身份证。腿脚不便的给卫生室说一声，医生上门。`],
  ['农机动态', 21, '1,4', '拖拉机入冬怎么存？', '放水、换油、卸电瓶。少做一样，开春多花几百。', 'machines/tractor machines/rotary-tiller machines/plough', `
没加防冻液的，熄火等水温降下来，把水箱和机体的水放干净，放完摇几下车，别留底。
柴油按最低气温换：零下5℃以内用-10号，再冷用-20号。油箱加满，少进潮气。
电瓶卸下来放屋里，一个月充一回。犁和旋耕刀擦净泥，抹一层废机油。`],
  ['惠农政策', 25, '2', '地力补贴到没到？这样查', '三个办法。钱打在“一卡通”上，不用找人，也不用交钱。', 'documents/bank-card', `
补贴直接打到“一卡通”银行卡。查的办法有三个：看银行短信，到网点打流水，到村务公开栏对名单和亩数。
亩数不对的，带承包合同到村委会改。地撂了荒的、盖了房的，不在补贴里。`],
  ['种植', 28, '2,4', '越冬水，早了晚了都不行', '看温度，不看日历：夜里上冻、白天化开，正是时候。', 'places/well', `
日平均气温降到三五度，夜里上冻、白天化开，这几天浇最好。浇早了水跑了，浇晚了地面结冰，闷苗。
底墒足、苗又旺的可以不浇。沙土地、秸秆还田的地松，一定要浇，把土踏实。`],
  ['通知', 31, '2,4', '谨防冒充客服的骗子', '', '', `
近日有人冒充平台客服，说水卡异常、订单要退款，让人点链接、报验证码。
平台退款只走原来的付款方式，不会让您转账，也不会问您要验证码和密码。接到这种电话直接挂掉，再从“我的”里找客服核实。
已经转了钱的，马上打110，越快越好。`, noticeId],
  ['种植', 36, '1,4', '麦子种晚了别慌', '多下点种，种浅一点。晚两天，一亩多下一斤种。', 'supplies/wheat-seed', `
腾茬晚的地块，每晚播两天，一亩多下一斤种子，靠主茎成穗。
播深三厘米就够，深了出苗慢、苗子弱。种前用温水泡一泡、晾干再播，能早出两天。`],
  ['市场行情', 41, '1,4', '潮玉米卖亏了没有？', '一个算式就明白：别只看单价，先把水分折出来。', 'produce/corn', `
收购按十四个水算。您的玉米二十五个水，一千斤折成干粮是：1000 × (100 − 25) ÷ (100 − 14)，约872斤。
拿872斤乘干粮价，再减去烘干费，和潮粮的总价比一比，哪个高卖哪个。
卖之前在两三家测测水分，差一个水，一千斤就差十一二斤粮。`],
  ['农机动态', 47, '1', '播种机下地前先转三圈', '在院里看好再走。一个籽盒堵了，一季少一垄。', 'machines/seeder', `
架起地轮转三圈，看每个口下籽匀不匀，接出来称一称，换算成一亩的量。
下地先走二十米，扒开土看深浅，三到五厘米正好。车速别图快，一快就漏播。`],
  ['乡里乡亲', 52, '1,4', '丰收节，南瓜比娃娃还沉', '晒场上最重的一个六十八斤，得主笑着说是“忘了摘”。',
    'works/pack-vegetables produce/chilli produce/corn produce/apple places/village', `
晒场上摆满了各家的好东西：辣椒串成帘子，玉米码成墙，苹果摆了两长溜。
比南瓜是压轴的。两个后生抬上秤，六十八斤。得主高大爷摆手：“哪会种，是忘了摘。”
晚上放电影，散场时月亮正圆。`],
  ['养殖', 58, '1,4', '鱼塘入冬前做三件事', '加水、清淤、停料。水深一米五，鱼才睡得安稳。', 'works/fish-pond', `
水浅的塘加到一米五以上，底下的水温才稳得住。塘边的烂草捞干净，省得烂在水里耗氧。
水温低于十度就停料，喂了也不吃，白坏水。结冰后每天在背风处打几个冰眼透气。`],
  ['惠农政策', 64, '2', '秸秆不能烧，还田要会还', '切碎、撒匀、深翻、补氮，一步别省。', 'works/harvest-corn', `
烧秸秆要罚款，也伤地。还田的，秸秆切到十厘米以内，撒匀，再深翻二十五厘米以上。
秸秆腐烂要吃氮，一亩多撒十来斤尿素，麦苗才不发黄。不想还田的，村东头有打捆的，来车拉走。`],
  ['气象', 70, '2', '连阴雨要来，能收的先收', '花生抓紧起，玉米收回来摊薄，别堆着捂。', 'tiles/weather', `
从后天起有三到五天阴雨，低洼地先把沟清开。
熟了的花生抓紧起，雨后再起容易掉果发芽。收回来的玉米摊薄，一天翻两遍，没地方晒的可以到粮食收购点烘干。`],
  ['种植', 83, '1,4', '玉米皮黄了？再等十天', '一亩能多收几十斤。掰开看乳线：线没了，才是真熟。', 'places/field-corn produce/corn', `
皮发黄时籽粒还在长。掰一穗从中间折断，看籽粒上黄白两截的那道线，线到了底、根部有黑点，才是熟透了。
不耽误种麦的，晚收七到十天，籽粒更饱，也好脱粒。`],
  ['农机动态', 97, '1,4', '无人机打药先看三样', '风、温度、邻居的地。三级风以上不飞，中午不飞。', 'machines/drone-spraying', `
风大药飘，三级以上就收工。中午热，药没落到叶子上就干了，早上和傍晚最好。
下风头有鱼塘、蜂箱、菜地的，先打招呼，留出隔离带。一亩药水别省，太少了打不透。`],
  ['通知', 104, '2', '水卡可以在手机上充值了', '', '', `
从今天起，灌溉水卡可以在手机上充值，到账后到井边刷卡就能用。
家里老人不会弄的，孩子在外地也能帮着充，手机号和区域号填对就行。充错了找客服。`],
  ['养殖', 118, '1', '三伏天养猪，水比料要紧', '水嘴堵一个，一圈猪掉膘。', 'produce/pork', `
天热猪不爱吃，先保证喝。每天看一遍水嘴，水流细的马上通。
喂料挪到早晚凉快时。中午往地上和屋顶洒水，别直接往热猪身上浇凉水，容易激出病。`],
  ['市场行情', 133, '1', '西瓜论个卖还是论车卖？', '瓜农各有一本账：地头走车省心，路边零卖价高。', 'produce/watermelon', `
整车走，一上午清地，价低两三毛；路边零卖价高，要搭上一个人、半个月。
几家商量着来的最划算：头茬好瓜零卖，尾瓜凑一车走。`],
  ['气象', 149, '2,4', '汛期浇地先看三天预报', '下透雨前浇一遍，等于给自己添涝。', 'tiles/weather', `
三天内有大雨就别浇。地头的沟提前清，水能下去，庄稼就没事。
玉米泡水超过一天就伤根，水退了赶紧划锄，亩撒十几斤尿素缓苗。打雷时别在地里待，也别在树下躲。`],
  ['乡里乡亲', 168, '1', '麦收时节的大锅饭', '收割机不停，饭就送到地头。', 'places/field-wheat machines/wheat-harvester', `
机器一响，全村都在地里。几家媳妇凑了一口大锅，绿豆汤管够，馒头送到地头。
腿脚不好的张奶奶家，三亩麦子是邻居顺手收的，装了袋，码在屋檐下。`],
  ['惠农政策', 176, '2', '小麦最低收购价是什么？', '市场价低了，有人兜底收。', 'produce/wheat', `
国家每年定一个最低价。市场价比它低时，指定的粮库按这个价敞开收；市场价高，您随行就市卖。
粮库看等级：水分、杂质、不完善粒。晒干扬净再拉去，一等和三等一斤能差几分钱。`],
  ['种植', 204, '2,4', '小麦“一喷三防”怎么喷', '一遍药，防病、防虫、防干热风。扬花到灌浆，选个没风的傍晚。', 'works/spray', `
杀菌剂、杀虫剂、叶面肥兑在一起，一遍下去，防病虫、防干热风、防早衰。
赤霉病重在预防，见花就打，扬花期遇雨，隔五到七天再打一遍。兑药先化开一种再加下一种，现兑现用。`],
]

/** A short tune stands in for a recording of the newest article. */
const recording = { path: '/news/winter-wheat.wav', type: 'audio/wav', content: chime([0, 2, 4, 5, 4, 2, 0, 1, 3, 4, 3, 1, 0, 2, 4, 5, 4, 3, 2, 1, 0]) }

/** Puts one picture after each paragraph, as long as there are pictures. */
function bodyOf(text: string, pictures: string[]) {
  const parts = text.trim().split('\n').map(one => (one.startsWith('<') ? one : `<p>${one}</p>`))
  return parts.map((part, index) => part + (pictures[index] ? `<img src="/files/${pictures[index]}.svg" alt="">` : '')).join('')
}

seed('news', ({ knowledgeCategories, files }) => {
  files.set(recording.path, recording)
  return rows.map(([category, days, informationLabels, informationName, informationalTitle, media, body, id], index) => {
    const pictures = media.split(' ').filter(Boolean)
    const [sourceInformation, avatar, author] = sources[category]!
    const time = daysAgo(days, 2 + index * 0.73 % 5)
    return {
      id: id ?? `191000000000000${String(99 - index).padStart(4, '0')}`,
      knowLedgeId: knowledgeCategories.find(one => one.knowledgeInformationName === category)!.id,
      informationName,
      informationalTitle,
      informationalContent: bodyOf(body, pictures),
      promotionalImage: pictures.map(one => `/${one}.svg`).join(),
      vozPath: index ? '' : recording.path,
      sourceInformation,
      sourceAvatar: `/${avatar}.svg`,
      sourceRegion: '山东菏泽',
      informationLabels,
      releaseTime: time,
      updateTime: time,
      createBy: people[author].id,
    }
  })
})

/** Made-up likes or favourites of the articles, newest first. `largestShare` is the share of users that an article gets at most. */
export const newsMarks = ({ users, news }: Database, what: string, largestShare: number): Mark[] =>
  news.flatMap(({ id, releaseTime }) => users
    .filter(one => one.id !== people.service.id && stableRandom(id, what, one.id) < largestShare * stableRandom(id, what))
    .map(one => ({ createBy: one.id, kind: 'news', id, createTime: releaseTime })))
