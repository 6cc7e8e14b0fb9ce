import type { NewsArticle } from '../../src/domain/news'
import { cropIn } from '../../src/domain/crops'
import { say, type Thought } from './question'

export const findNews: Thought = ({ text, db }) => {
  if (!/新闻|资讯|头条|政策|补贴|消息(?!.*打开)|文章/.test(text) || /跳[转到]/.test(text)) return undefined
  const words = text.match(/补贴|农机|大棚|大蒜|小麦|秋收|冬/g) ?? []
  const hits = (one: NewsArticle) => words.filter(word => (one.informationName + one.informationalContent).includes(word)).length
  const most = Math.max(...db.news.map(hits))
  const about = db.news.filter(one => most && hits(one) === most)
  const shown = (about.length ? about : db.news).slice(0, 3)
  return { itemType: 'news', ids: shown.map(one => one.id).join(), cont: about.length ? '这几篇说的正是这件事：' : '最近的农业资讯：' }
}

export const findVarieties: Thought = ({ text, db }) => {
  if (!/品种|(什么|哪个|哪种|啥).{0,4}种子?(好|高产|抗)|良种/.test(text) || /买|多少钱/.test(text)) return undefined
  const crop = cropIn(text)
  const fitting = db.varieties.filter(one => one.exitNot !== 1 && (!crop || one.cropVariety === crop)).slice(0, 5)
  if (!fitting.length) return say(`知识库里暂时没有${crop}的品种。可以到“知识库”里看看别的作物，或者问问村里的农资店。`)
  return { itemType: 'knowledge', ids: fitting.map(one => one.id).join(), cont: `适合咱们这里种的${crop ?? ''}品种，点开能看特点和种法：` }
}
