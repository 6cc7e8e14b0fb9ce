import dayjs from 'dayjs'
import type { InformationComment } from '../../src/domain/news'
import { onClosing } from '../core/closing'
import { seed, stamp, type Village } from '../core/village'
import { steady } from './places'

/** A comment as the server keeps it: names and counts are read when somebody asks for it. */
export type KeptNewsComment = Required<Pick<InformationComment,
  'id' | 'informationNumber' | 'commentContent' | 'createBy' | 'createTime' | 'province' | 'parentId' | 'respondent'>>

declare module '../core/village' {
  interface Village {
    /** the newest first; `parentId` is empty for what answers nobody */
    newsComments: KeptNewsComment[]
  }
}

/** What an article must speak of, and what is said about it: "name：words", the first a comment and the others its answers. */
type Talk = [about: string, ...said: string[]]

const talks: Talk[] = [
  ['麦', '王有田：我家东地那块正好该浇了，明天就去。', '赵春生：叫上我，一块儿把水泵抬过去。'],
  ['麦', '胡改莲：旺长的先镇压，记住了。'],
  ['补贴', '郭满仓：发票丢了还能补吗？', '吴文博：找经销商重开一张，盖上章就行。', '郭满仓：谢谢吴老师！'],
  ['补贴', '孙大力：去年办过，从交材料到钱打卡里，一个多月。'],
  ['收割机', '刘长河：几家凑一块约，确实省钱。', '孙大力：刘叔说得对，连片的地我们也好干。'],
  ['农机', '宋留根：机器入库前，把机油放了再存。'],
  ['蒜', '高振田：我先卖了一半，剩下的看年后。', '李桂芳：稳当。', '高振田：图个睡得着觉。'],
  ['棚', '陈秋菊：昨晚起来扫了两回雪，今早一看没事。'],
  ['价', '林巧云：贩子上门给的价，比这个低两毛。'],
  ['病', '唐素芹：有照片就更好认了。'],
  ['浇', '许保田：我们西头的机井，傍晚人少，不用排队。'],
]

/** What can be said about any article. */
const replies = ['钱秀兰：写得明白，收藏了。', '马玉珍：转给孩子他爸看看。', '董开山：说到点子上了。', '何春燕：讲得细，老人也能听懂。', '袁守业：年年都得念叨一遍，管用。', '程金枝：多发点这样的。']

/** Everybody wants to have a say about the newest one. */
const liveliest: Talk = [
  '', '赵春生：大伙儿今年都打算怎么弄？', '王有田：我照着文章里说的来。', '孙大力：先看看天气再定。', '钱秀兰：我听你俩的。', '吴文博：有拿不准的，来服务站找我。',
]

function talksAbout({ id, informationName }: Village['news'][number], index: number): Talk[] {
  return [
    ...index ? [] : [liveliest],
    ...talks.filter(([about]) => informationName.includes(about)),
    // Some articles leave the village speechless
    ...replies.filter(one => steady(id, one) < 0.25).map((one): Talk => ['', one]),
  ]
}

const seedId = (place: number, index: number) => `194000000000${String(place * 100 + index).padStart(7, '0')}`

seed('newsComments', ({ news, users }) => news.flatMap((article, place) => {
  const idOf = (name: string) => users.find(one => one.realname === name)!.id
  const written = talksAbout(article, place)
  // Within three days, and never later than now
  const since = dayjs(article.releaseTime)
  const step = Math.min(dayjs().diff(since, 'second'), 3 * 86_400) / (written.flat().length + 1)
  let count = 0
  return written.flatMap(([, ...said]) => {
    const [first] = said.map(line => idOf(line.split('：')[0]!))
    const parentId = seedId(place, count)
    return said.map((line, answer): KeptNewsComment => {
      const [name = '', commentContent = ''] = line.split('：')
      return {
        id: seedId(place, count++),
        informationNumber: article.id,
        commentContent,
        createBy: idOf(name),
        createTime: stamp(since.add(count * step, 'second')),
        province: '山东省',
        parentId: answer ? parentId : '',
        respondent: answer ? first! : '',
      }
    })
  })
}).sort((a, b) => b.createTime.localeCompare(a.createTime)))

/** Takes a comment away, and the answers to it. */
export function removeNewsComment(db: Village, id: string) {
  db.newsComments = db.newsComments.filter(one => one.id !== id && one.parentId !== id)
}

onClosing(({ user, db }) => {
  for (const one of db.newsComments.filter(comment => comment.createBy === user.id)) removeNewsComment(db, one.id)
})
