/*
 * Seeds the village's posts, the comments below them and the likes of both. Short rows of text are
 * turned into stored records with times counted back from now, apart from a few posts with fixed
 * dates. `publishedPosts` runs once for the posts and once for the comments, and the two sets fit
 * together because ids come from a post's place in the sorted list. `circleLikes` works on the
 * finished posts and comments, so it needs both to be seeded first.
 */
import dayjs from 'dayjs'
import { type NongyouCircle, type NongyouCircleComment, type PostForm, PostState } from '../../src/domain/circle'
import { newId, seed, stamp, type Database } from '../core/database'
import type { Mark } from './marks'
import { stableRandom } from './places'
import { people } from './users'

/** A post as the server stores it. Names, counts and likes are added when it is read. */
export type StoredPost = Required<PostForm> & Required<Pick<NongyouCircle, 'reviewComments' | 'releaseTime' | 'createTime'>>

/**
 * The id in `replyId` points to the comment that is answered and `answered` to its author.
 * `replyId` is empty for a comment on the post itself, and also if the person answered has not
 * commented before.
 */
export type StoredComment = Pick<NongyouCircleComment, 'id' | 'articleId' | 'replyId' | 'comment'> & {
  createBy: string
  /** id of the user to whom this is a reply, or empty */
  answered: string
  createTime: string
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    posts: StoredPost[]
    /** the oldest first */
    postComments: StoredComment[]
  }
}

/** `media` are pictures or one video. A comment is written "name：text", a reply "name>name：text". */
type Row = [author: string, content: string, media?: string, position?: string, comments?: string[]]

/**
 * The order decides the age, because `publishedPosts` computes the time from the index: the first
 * row is the newest. Media are paths separated by spaces, pictures without their ending and a
 * video with it. Every author, here and in the comments, must be the `realname` of a seeded user.
 */
const rows: Row[] = [
  ['王有田', '今早去地里转了一圈，麦苗根扎得稳，颜色也正。大家越冬水都浇了吗？', 'places/field-wheat', '青禾村东地',
    ['孙大力：我家昨天刚浇完，地墒不错', '赵春生：再等两天，夜里要降温', '王有田>赵春生：中，听你的', '马玉珍：我家北头那块有点黄，明天去看看']],
  ['孙大力', '新到的玉米收割机下地试了试，六行割台，一上午收了三十亩，粮仓里干干净净。有要约的提前说，别都挤到一天。', 'films/harvest.mp4', '大力农机专业合作社',
    ['刘长河：给我留明年头一天', '孙大力>刘长河：记下了刘叔']],
  ['钱秀兰', '大棚里的西红柿红了，今天摘了头一茬，甜里带点酸，正是小时候那个味儿。', 'produce/tomato works/greenhouse works/pack-vegetables', '青禾村南地',
    ['陈秋菊：看着就馋人', '钱秀兰>陈秋菊：来棚里随便吃']],
  ['吴文博', '这几天好几位乡亲问麦田里的杂草怎么治。说三点：\n一，看温度。白天最高气温10℃以上、夜里不低于0℃再打药，寒流前后三天不要动。\n二，看草龄。杂草两叶一心到四叶期最好治，拖到开春，草大了药量要加，麦苗也容易受伤。\n三，看品种。节节麦、雀麦和看麦娘用的药不一样，拿不准就拍张照片发在这里，别凭感觉买。\n打完药一周内别浇水，喷头离麦苗五十厘米，走匀了，不重喷不漏喷。', '', '',
    ['胡改莲：吴老师，我家地头那片是节节麦吧', '吴文博>胡改莲：拍张根部的照片看看', '董开山：学到了，周末就打']],
  ['马玉珍', '老家的冬天，炊烟一冒，心里就踏实。', 'places/village', '青禾村'],
  ['郭满仓', '回村第一年种地，今天头一次自己开拖拉机，没熄火！', 'machines/tractor', '', ['郭满仓：我爸说走得比蛇还弯', '袁守业：慢慢来，谁都是这么过来的', '何春燕：比我强多了']],
  ['刘长河', '存了三千斤大蒜，蒜价这两天又动了。大伙说是现在出，还是再等等？', 'produce/garlic', '青禾集贸市场',
    ['李桂芳：先出一半，心里不慌', '高振田：我等年后', '刘长河>李桂芳：有道理，明天拉一车去看看']],
  ['李桂芳', '店里的地膜到货了，厚的薄的都有。今年雨水多，覆膜前记得把沟理顺。', 'supplies/mulch-film', '桂芳农资店'],
  ['陈秋菊', '剪了一天果树，手上磨了两个泡。剪完站远了看，树形还真像那么回事。', 'works/prune places/orchard', '有田果园',
    ['王有田：剪得好，明年请你来教', '陈秋菊>王有田：管饭就来']],
  ['朱建国', '鱼塘清淤，几家人一起下手，半天就干完了。晚上炖鱼，都来！', 'works/fish-pond', '青禾村西地'],
  ['胡改莲', '谁家有腌菜的大缸，借用一下，白菜堆了半院子了。', 'produce/cabbage', '', ['梁月娥：我家有一口，让孩子给你推过去']],
  ['高振田', '今年的辣椒晒好了，红彤彤一片，老远就闻着香。', 'produce/chilli works/pack-vegetables works/load-truck', '青禾村北地',
    ['林巧云：给我留十斤', '高振田>林巧云：早给你留出来了']],
  ['林巧云', '闺女放假回来，非要跟着去放羊，结果是羊放她。', 'works/herd-sheep', '青禾村西地', ['郑小雨：哈哈哈哈', '罗铁柱：头羊认人']],
  ['罗铁柱', '这台旋耕机的刀片磨成这样了，还能再用一季吗？', 'machines/rotary-tiller', '大力农机专业合作社',
    ['孙大力：换吧，费油不说，土也打不碎', '罗铁柱>孙大力：得，下午去你那儿拿一套']],
  ['梁月娥', '草莓开花了，放了一箱蜜蜂进去。看它们忙活，一坐就是半天。', 'produce/strawberry places/greenhouse', '青禾村南地'],
  ['宋留根', '3号机井的水今天特别大，浇地快多了，给管井的人说声谢谢。', 'places/well', '青禾村3号机井', ['许保田：泵刚修过']],
  ['唐素芹', '第一次用无人机打药，十分钟一块地，人站在地头喝茶就行。就是风大了不敢飞。', 'films/drone.mp4', '青禾村东地',
    ['冯麦香：一亩多少钱？', '唐素芹>冯麦香：十来块，比人背着打省劲多了', '董开山：顺风那头多飞一遍']],
  ['许保田', '大豆入库了，亩产三百八，比去年多三十来斤。种子没选错。', 'produce/soybean places/warehouse', '青禾村粮食收购点', ['袁守业：啥品种？', '许保田>袁守业：齐黄34']],
  ['冯麦香', '早起拔草，露水把裤腿全打湿了。干活的人，谁还没湿过裤腿。', 'works/weed'],
  ['董开山', '借问一下，果园里的冻害怎么补救？昨天夜里零下九度。', 'places/orchard', '有田果园',
    ['吴文博：先别急着剪，等天暖看清楚哪段死了再动', '王有田：树干刷白了没有', '董开山>王有田：刷了，嫩枝还是伤了些']],
  ['程金枝', '鸡蛋攒了两筐，明天赶集。土鸡蛋，个头不大，黄是真黄。', 'produce/egg', '青禾集贸市场'],
  ['袁守业', '种了一辈子地，今年头一回在手机上约收割机，省得打一圈电话。时代真是变了。', '', '', ['郭满仓：袁爷爷厉害', '周明：有不会用的地方随时说']],
  ['何春燕', '后院的葡萄架搭好了，明年夏天就有地方乘凉了。', 'produce/grape', '青禾村中心街'],
  ['赵春生', '地里的滴灌带铺好了，一百二十亩，三个人干了两天。以后浇水不用半夜起来看了。', 'supplies/drip-tape places/field-corn works/plant-seedlings', '春生家庭农场',
    ['王有田：能省多少水？', '赵春生>王有田：比大水漫灌省一半不止', '孙大力：明年我也铺']],
  ['王有田', '摘苹果喽！今年个头匀，颜色好，筐都不够用了。', 'works/pick-apples produce/apple places/orchard works/load-truck', '有田果园',
    ['钱秀兰：明天我带两个人来帮忙', '赵春生：给我留两箱']],
  ['马玉珍', '请教：包地膜的花生，起垄多宽合适？', '', '', ['吴文博：八十五到九十厘米，一垄两行']],
  ['孙大力', '保养机器的一天：换机油、打黄油、紧皮带。机器和人一样，歇好了才有劲。',
    'machines/wheat-harvester machines/seeder machines/plough machines/baler machines/trailer machines/sprayer', '大力农机专业合作社'],
  ['刘长河', '孙子问我：爷爷，玉米为啥有胡子？把我问住了。', 'places/field-corn', '', ['吴文博：那是花丝，一根连着一粒', '刘长河>吴文博：种了五十年才知道']],
  ['陈秋菊', '黄瓜架下捡到一窝小刺猬，拍完就放回去了。', 'produce/cucumber places/greenhouse'],
  ['朱建国', '插秧机第一次下水田，秧苗站得笔直。', 'machines/rice-transplanter produce/rice', '牡丹区都司镇何楼村'],
  ['胡改莲', '洋葱装车，六十袋，腰都直不起来。晚上谁也别叫我打牌。', 'produce/onion works/load-truck'],
  ['高振田', '合作社秋收合影：收玉米、摘棉花、拔草、装车、晒粮，一样没落下。',
    'works/harvest-corn works/pick-cotton works/weed works/load-truck produce/corn produce/wheat produce/soybean places/warehouse places/village', '青禾村粮食收购点',
    ['林巧云：我在第几张？', '高振田>林巧云：拍照的就是你啊', '钱秀兰：今年大家辛苦了', '周明：真热闹']],
  ['林巧云', '下雨天，正好在家挑种子。', 'supplies/vegetable-seed'],
  ['罗铁柱', '有没有一起拼车去县里听果树课的？周六早上六点走，还有三个座。', '', '青禾村村民委员会', ['董开山：算我一个', '陈秋菊：我也去', '罗铁柱：还剩一个']],
  ['宋留根', '牡丹苗出圃，一捆五十棵，根须要完整，土别抖太干净。', 'produce/peony works/plant-seedlings', '牡丹区黄堽镇郝庄村'],
  ['唐素芹', '西瓜熟了没有，拍一拍就知道。闷的那种声音，准甜。', 'produce/watermelon'],
  ['许保田', '谁家的小白狗跑我家地里了？脖子上系着红绳。', '', '青禾村南地', ['冯麦香：我家的！马上来接', '许保田>冯麦香：在吃我的馒头，不急']],
  ['冯麦香', '棉花摘到第三遍，还是这么白。', 'works/pick-cotton', '牡丹区安兴镇朱庄村'],
  ['董开山', '挖掘机进村修沟，以后下大雨不怕淹地了。', 'machines/excavator', '青禾村南地'],
  ['程金枝', '土豆起出来了，大的一斤一个。', 'produce/potato works/pack-vegetables'],
  ['袁守业', '打药记得戴口罩，站上风头。年轻时不当回事，老了咳嗽。', 'works/spray', '', ['马玉珍：袁叔说得对', '吴文博：说到点子上了']],
  ['何春燕', '桃花开的时候拍的，翻出来看看，离春天还有一百天。', 'places/orchard produce/peach'],
  ['李桂芳', '复合肥怎么选？看袋子上三个数：小麦底肥磷要高，玉米追肥氮要高，果树后期钾要高。拿不准到店里来问，不买也没关系。',
    'supplies/compound-fertilizer supplies/urea supplies/organic-fertilizer', '桂芳农资店', ['宋留根：这个说得明白', '胡改莲：收藏了']],
  ['钱秀兰', '包菜装箱，一箱二十斤，手快的一天能装一百二十箱。', 'works/pack-vegetables produce/cabbage', '青禾村南地'],
]

/** Advertising that was approved, so that users can report it and see it taken down. */
const advertisement: Row = ['李桂芳', '特价化肥最后三天！比别家便宜一半，加微信下单包邮，转发领优惠券！', 'supplies/urea', '桂芳农资店', ['刘长河：这么便宜，靠谱吗']]

/**
 * A number counts days back from today, while a string is a date that stays the same whenever the
 * data is seeded.
 */
const farmersPosts: [daysAgoOrDate: number | string, Row][] = [
  [16, ['赵春生', '无人机拍的自家地，从天上看，垄直不直一目了然。', 'films/field.mp4', '春生家庭农场', ['郭满仓：这垄比尺子还直']]],
  [38, ['赵春生', '玉米收完了，亩产一千三。今年的辛苦都在这一仓里了。',
    'produce/corn works/harvest-corn places/warehouse machines/corn-harvester works/load-truck', '春生家庭农场', ['王有田：好收成！']]],
  [38, ['赵春生', '晚上请帮忙的乡亲吃饭，羊肉管够。', 'works/herd-sheep places/village', '青禾村东地']],
  [72, ['赵春生', '雨后去看豆子，一夜长高一截。', 'produce/soybean']],
  [104, ['赵春生', '收麦这几天的照片：天不亮下地，半夜才回。',
    'machines/wheat-harvester produce/wheat places/field-wheat works/load-truck places/warehouse machines/baler machines/trailer', '春生家庭农场',
    ['孙大力：今年配合得好', '赵春生>孙大力：明年还找你']]],
  [150, ['赵春生', '种子、化肥、农药都备齐了，就等一场透雨。',
    'supplies/corn-seed supplies/compound-fertilizer supplies/pesticide supplies/herbicide supplies/hoe supplies/knapsack-sprayer supplies/mulch-film supplies/feed',
    '桂芳农资店']],
  [210, ['赵春生', '麦苗返青了。', 'places/field-wheat produce/wheat works/weed works/spray', '春生家庭农场']],
  [260, ['赵春生', '冬天也有冬天的活：修机器、理水沟、学技术。']],
  ['2025-03-18', ['赵春生', '今天种下第一批果苗，三年以后请大家吃桃。', 'works/plant-seedlings produce/peach', '春生家庭农场']],
  ['2025-03-02', ['赵春生', '村里的九个老把式，一人说一句种地的诀窍，我都记下了。',
    'works/weed works/prune works/spray works/greenhouse works/herd-sheep works/fish-pond works/pick-apples works/pick-cotton works/pack-vegetables', '青禾村村民委员会']],
  ['2024-10-06', ['赵春生', '包下东地那天拍的，一百二十亩，从今天起就是我的事了。',
    'places/field-corn places/field-wheat places/village machines/tractor machines/seeder machines/plough', '春生家庭农场', ['王有田：干就完了']]],
  ['2024-09-12', ['赵春生', '第一条，跟大家打个招呼：我是青禾村的赵春生。', 'places/village', '青禾村']],
]

/**
 * The kind keeps the ids of posts (5) and comments (6) apart. The index is counted from 1 and
 * padded to four digits, so index 0 ends in 0001.
 */
const seedId = (kind: number, index: number) => `18${kind}000000000000${String(index + 1).padStart(4, '0')}`
/**
 * Turns "produce/tomato works/greenhouse" with the ending ".svg" into
 * "/produce/tomato.svg,/works/greenhouse.svg". Splitting an empty text gives one empty part, which
 * the filter removes; otherwise a post without media would get the picture "/.svg".
 */
const bucket = (media: string, ending: string) => media.split(' ').filter(Boolean).map(one => `/${one}${ending}`).join(',')

/**
 * Makes a visible post from a row; the seed changes the state afterwards for hidden ones. An
 * author who is not among the users makes this throw, so `users` has to be filled before.
 */
function postOf(db: Database, index: number, [author, content, media = '', position = '']: Row, time: dayjs.Dayjs): StoredPost {
  // The ending of the whole text decides for all media at once, which is why a row can't mix
  // pictures with a video.
  const isVideo = media.endsWith('.mp4')
  return {
    id: seedId(5, index),
    createBy: db.users.find(one => one.realname === author)!.id,
    content,
    images: isVideo ? '' : bucket(media, '.svg'),
    videos: isVideo ? bucket(media, '') : '',
    position,
    longitude: '',
    latitude: '',
    state: PostState.visible,
    reviewComments: '',
    releaseTime: stamp(time.add(10, 'minute')),
    createTime: stamp(time),
  }
}

/** All published posts with their rows, newest first. */
function publishedPosts(db: Database) {
  // One common `now` keeps the distances between the posts exact. The square of the index widens
  // the gaps: row 0 is 1 hour old, row 1 is 6 hours 37 minutes, and row 10 is 102 hours 10
  // minutes.
  const now = dayjs()
  // A post every few hours, with longer breaks between older ones
  const posts = rows.map((row, index) => ({ row, time: now.subtract(1 + index * 5 + index * index / 2, 'hour').subtract(index * 7, 'minute') }))
  // At 20 hours it falls between the third row (13 hours 14 minutes) and the fourth (20 hours 51
  // minutes), and so moves the ids of all older posts up by one.
  posts.push({ row: advertisement, time: now.subtract(20, 'hour') })
  for (const [when, row] of farmersPosts) {
    // The remainder turns the days into a valid minute: 104 days ago becomes 18:44. The two posts
    // from 38 days ago get the same time and keep their order from the table, because sorting is
    // stable.
    posts.push({ row, time: typeof when === 'string' ? dayjs(`${when} 18:20:00`) : now.subtract(when, 'day').hour(18).minute(when % 60) })
  }
  // Ids are given after sorting, so a new post changes the ids of all posts older than itself.
  return posts.sort((a, b) => b.time.valueOf() - a.time.valueOf())
    .map(({ row, time }, index) => ({ row, post: postOf(db, index, row, time) }))
}

const { inReview, rejected, takenDown } = PostState

/** Posts that other users can't see, because they are in review, rejected or taken down. */
const hiddenPosts: [hoursAgo: number, PostState, reviewComments: string, Row][] = [
  [2, inReview, '', ['梁月娥', '草莓大棚周六开园，带孩子来认认草莓是长在地上的。', 'produce/strawberry works/greenhouse', '青禾村南地']],
  [5, inReview, '', ['郭满仓', '新手提问：拖拉机冬天打不着火，先看哪儿？', 'machines/tractor']],
  [8, rejected, '内容含有广告信息', ['赵春生', '自家的面粉，石磨的，批发价出，要的加微信。', 'produce/wheat', '春生家庭农场']],
  [9, inReview, '', ['朱建国', '无人机撒鱼料，一圈下来三分钟。', 'films/drone.mp4', '青禾村西地']],
  [31, rejected, '图片与内容不符', ['罗铁柱', '找我家走丢的羊，头上有个黑点。', 'produce/potato']],
  [52, takenDown, '', ['高振田', '辣椒特价清仓，代理也行，价格好说。', 'produce/chilli']],
  [90, rejected, '请不要公布他人的电话号码', ['胡改莲', '收白菜的老板电话在这儿，大家都去问问，别说是我给的。']],
  [130, takenDown, '', ['程金枝', '谁家的鸡跑到路上了，赶紧领回去，不然我炖了。', 'places/village']],
]

// Hidden posts are appended first and then sorted in among the published ones by their creation
// time.
seed('posts', db => [
  ...publishedPosts(db).map(one => one.post),
  ...hiddenPosts.map(([hours, state, reviewComments, row], index): StoredPost => {
    // Indexes from 90 on keep these ids clear of the published posts, which may therefore number
    // 90 at most. Only posts that were taken down keep such an id and their release time, since
    // they were public once.
    const post = postOf(db, 90 + index, row, dayjs().subtract(hours, 'hour'))
    // A post that was never published gets a new id, so that it starts without views and likes
    return { ...post, state, reviewComments, ...state !== takenDown && { id: newId(), releaseTime: '' } }
  }),
].sort((a, b) => b.createTime.localeCompare(a.createTime)))

// Only published posts get comments here; those in the rows of hidden posts would be ignored.
seed('postComments', db => {
  const idOf = (name: string) => db.users.find(one => one.realname === name)!.id
  return publishedPosts(db).flatMap(({ row, post }, postIndex) => {
    // Starts anew for each post, so a reply can only be linked to a comment below the same post.
    const comments: StoredComment[] = []
    for (const [index, line] of (row[4] ?? []).entries()) {
      // Splits at the first full-width colon, and later ones stay in the text. Without ">" the
      // second group is undefined and `answered` becomes empty. A line without that colon doesn't
      // match and makes the seed throw.
      const [, author = '', answered = '', comment = ''] = /^([^>：]+)(?:>([^：]+))?：(.*)$/s.exec(line)!
      // Takes the latest comment of the person answered, if there are several. Below the first
      // post, the third comment is linked to the second this way.
      const earlier = answered && comments.findLast(one => one.createBy === idOf(answered))
      // Each post has ten numbers for its comments, so an eleventh would take the first id of the
      // next post. Comments follow 5, 18, 31 and 44 minutes after the release. The newest post was
      // released 50 minutes ago, so its four comments just fit; a fifth, at 57 minutes, would lie
      // in the future.
      comments.push({
        id: seedId(6, postIndex * 10 + index),
        articleId: post.id,
        replyId: earlier ? earlier.id : '',
        comment,
        createBy: idOf(author),
        answered: answered && idOf(answered),
        createTime: stamp(dayjs(post.releaseTime).add(index * 13 + 5, 'minute')),
      })
    }
    return comments
  })
})

/** The likes of the demo posts and their comments. */
export function circleLikes({ users, posts, postComments }: Database): Mark[] {
  // Customer service likes nothing, but authors aren't excluded and may like their own posts.
  const neighbours = users.filter(one => one.id !== people.service.id)
  // Draws a number for each pair of item and user and keeps the users below `share`, so a higher
  // share brings more likes. A like gets the time of the item itself.
  const marks = (kind: 'post' | 'comment', id: string, createTime: string, share: number) =>
    neighbours.filter(one => stableRandom(id, one.id) < share).map((one): Mark => ({ createBy: one.id, kind, id, createTime }))
  // A draw of 0.5 gives a post a share of 0.25, and a draw below one seventh gives 0, hence no
  // likes. Posts without a release time are skipped, as nobody could have seen them, while posts
  // that were taken down keep their likes.
  return [
    // Some posts are liked by half the village, some by nobody
    ...posts.flatMap(one => (one.releaseTime ? marks('post', one.id, one.releaseTime, Math.max(0, stableRandom(one.id, 'liked') * 0.7 - 0.1)) : [])),
    ...postComments.flatMap(one => marks('comment', one.id, one.createTime, 0.06)),
  ]
}
