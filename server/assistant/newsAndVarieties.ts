import type { NewsArticle } from '../../src/domain/news'
import { cropIn } from '../reading/crops'
import { sayWithLinks, say, type AnswerFunction } from './question'

export const findNews: AnswerFunction = ({ plain, db }) => {
  if (/跳[转到]|打开/.test(plain)) return sayWithLinks('点下面就能打开：', ['农业资讯', '/pages/information/information-master/information-master'])
  const words: string[] = plain.replace(/直补|补[助钱]|惠农|政策/g, '补贴').match(/补贴|保险|农机|秸秆|大棚|秋收|冬/g) ?? []
  const crop = cropIn(plain)
  if (crop) words.push(crop)
  const hits = (one: NewsArticle) => words.filter(word => (one.informationName + one.informationalContent).includes(word)).length
  const most = Math.max(...db.news.map(hits))
  const about = db.news.filter(one => most && hits(one) === most)
  const shown = (about.length ? about : db.news).slice(0, 3)
  return { itemType: 'news', ids: shown.map(one => one.id).join(), cont: about.length ? '这几篇说的正是这件事：' : '最近的农业资讯：' }
}

export const findVarieties: AnswerFunction = ({ plain, db }) => {
  const crop = cropIn(plain)
  const fitting = db.varieties.filter(one => one.exitNot !== 1 && (!crop || one.cropVariety === crop)).slice(0, 5)
  if (!fitting.length) return say(`知识库里暂时没有${crop}的品种。可以到“知识库”里看看别的作物，或者问问村里的农资店。`)
  return { itemType: 'knowledge', ids: fitting.map(one => one.id).join(), cont: `适合咱们这里种的${crop ?? ''}品种，点开能看特点和种法：` }
}
