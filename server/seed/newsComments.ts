import dayjs from 'dayjs'
import type { InformationComment } from '../../src/domain/news'
import { seed, stamp, type Database } from '../core/database'
import { stableRandom } from './places'

/** A comment as the server stores it. Names and counts are added when it is read. */
export type StoredNewsComment = Required<Pick<InformationComment,
  'id' | 'informationNumber' | 'commentContent' | 'createBy' | 'createTime' | 'province' | 'parentId' | 'respondent'>>

declare module '../core/database' {
  interface Database {
    /** the newest first; `parentId` is empty unless the comment is a reply */
    newsComments: StoredNewsComment[]
  }
}

/** A part of the article's title, then a comment and the replies to it, each written "name：text". */
type Thread = [title: string, ...texts: string[]]

const threads: Thread[] = [
  ['冬前麦田', '王有田：我家东地那块正好该浇了，明天就去。', '赵春生：叫上我，一块儿把水泵抬过去。'],
  ['冬前麦田', '胡改莲：旺长的先镇压，记住了。'],
  ['补贴怎么申请', '郭满仓：发票丢了还能补吗？', '吴文博：找经销商重开一张，盖上章就行。', '郭满仓：谢谢吴老师！'],
  ['补贴怎么申请', '孙大力：去年办过，从交材料到钱打卡里，一个多月。'],
  ['秋收忙', '刘长河：几家凑一块约，确实省钱。', '孙大力：刘叔说得对，连片的地我们也好干。'],
  ['大蒜存冷库', '高振田：我先卖了一半，剩下的看年后。', '李桂芳：稳当。', '高振田：图个睡得着觉。'],
  ['防雪', '陈秋菊：昨晚起来扫了两回雪，今早一看没事。'],
  ['菜价', '林巧云：贩子上门给的价，比这个低两毛。'],
  ['越冬水', '许保田：我们西头的机井，傍晚人少，不用排队。'],
  ['种晚了', '袁守业：晚了十天，多下了五斤种，苗出得还行。', '王有田：这几天暖和，赶上了。'],
  ['拖拉机入冬', '宋留根：电瓶卸下来放屋里，开春一打就着。'],
  ['草莓', '何春燕：周末带孩子去摘，地址在哪儿？'],
]

/** Comments that fit any article. */
const generalComments = [
  '钱秀兰：写得明白，收藏了。', '马玉珍：转给孩子他爸看看。', '董开山：说到点子上了。', '何春燕：讲得细，老人也能听懂。', '梁月娥：收到，谢谢提醒。', '程金枝：多发点这样的。',
]

/** A thread under the newest article that is long enough for several pages. */
const longThread: Thread = [
  '', '赵春生：大伙儿今年都打算怎么弄？', '王有田：我照着文章里说的来。', '孙大力：先看看天气再定。', '钱秀兰：我听你俩的。', '吴文博：有拿不准的，来服务站找我。',
]

function threadsUnder({ id, informationName }: Database['news'][number], index: number): Thread[] {
  return [
    ...threads.filter(([title]) => informationName.includes(title)),
    ...generalComments.filter(one => stableRandom(id, one) < 0.25).map((one): Thread => ['', one]),
    ...index ? [] : [longThread],
  ]
}

const seedId = (articleIndex: number, index: number) => `194000000000${String(articleIndex * 100 + index).padStart(7, '0')}`

seed('newsComments', ({ news, users }) => news.flatMap((article, articleIndex) => {
  const articleThreads = threadsUnder(article, articleIndex)
  const since = dayjs(article.releaseTime)
  // The comments come within three days after the article, but not in the future
  const step = Math.min(dayjs().diff(since, 'second'), 3 * 86_400) / (articleThreads.flat().length + 1)
  const comments: StoredNewsComment[] = []
  for (const [, ...texts] of articleThreads) {
    let first: StoredNewsComment | undefined
    for (const line of texts) {
      const [name, commentContent = ''] = line.split('：')
      const comment = {
        id: seedId(articleIndex, comments.length),
        informationNumber: article.id,
        commentContent,
        createBy: users.find(one => one.realname === name)!.id,
        createTime: stamp(since.add((comments.length + 1) * step, 'second')),
        province: '山东省',
        parentId: first?.id ?? '',
        respondent: first?.createBy ?? '',
      }
      first ??= comment
      comments.push(comment)
    }
  }
  return comments
}).sort((a, b) => b.createTime.localeCompare(a.createTime)))
