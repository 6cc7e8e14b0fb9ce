/*
 * Answers the article requests, for visitors as well as users. The three searching requests
 * translate their own parameter names into one `ArticleFilter` and leave the matching to
 * `findArticles`, which tells `filtered` what texts and codes an article has. The date filter is
 * applied before that, on the stored articles.
 */
import dayjs from 'dayjs'
import { stamp } from '../core/database'
import { onPublic, refuse } from '../core/on'
import { type AskedList, filtered, withIds } from '../rules/listFilter'
import { addFootprint } from '../rules/marks'
import type { StoredArticle } from '../seed/news'

onPublic('GET news_information/newsInformation/getList', ({ data, db }) => withIds(db.news, data.ids))

onPublic('POST news_information/newsInformation/queryById', ({ data, user, db }) => {
  const article = db.news.find(one => one.id === data.associationNumber) ?? refuse('这篇文章已经撤下了')
  // Comes after the lookup, so a refused request leaves no footprint.
  addFootprint({ data, user, db }, 'news', article.id)
  return article
})

/** `knowLedgeId` is the kind of the article. */
type ArticleFilter = AskedList & { knowLedgeId?: string; informationLabels?: string }
/**
 * Each tag becomes a space instead of nothing, so `<p>a</p><p>b</p>` doesn't turn into the word
 * `ab`.
 */
const findArticles = (articles: StoredArticle[], filter: ArticleFilter) => filtered(articles, filter, one => ({
  id: one.id,
  texts: [one.informationName, one.informationalTitle, one.informationalContent.replace(/<[^<>]*>/g, ' ')],
  codes: { knowLedgeId: one.knowLedgeId, informationLabels: one.informationLabels },
}))

/** How far back each `dateType` goes. 5 means older than three months. */
const ranges: Record<number, [number, dayjs.ManipulateType]> = { 2: [1, 'week'], 3: [1, 'month'], 4: [3, 'month'], 5: [3, 'month'] }

onPublic('GET news_information/newsInformation/getListByType', ({ data, db }) => {
  const { knowLedgeId, informationName: searchValue, pageNo, pageSize } = data
  const dateType = Number(data.dateType)
  const range = ranges[dateType]
  // A `dateType` without a range, such as 1, leaves `since` empty. Every text is `>=` an empty
  // one, so all articles pass.
  const since = range ? stamp(dayjs().subtract(...range)) : ''
  // Types 2 to 4 keep articles from `since` on. For 5 the right side is false, so just the
  // articles before `since` remain. Types 4 and 5 share a boundary and never overlap.
  const inTime = db.news.filter(one => (one.releaseTime >= since) === (dateType !== 5))
  return findArticles(inTime, { knowLedgeId, searchValue, pageNo, pageSize })
})

onPublic('GET news_information/newsInformation/queryUpToDate', ({ data: { knowLedgeId, informationLabels, searchContent }, db }) =>
  findArticles(db.news, { knowLedgeId, informationLabels, searchValue: searchContent }))

onPublic('GET news_information/newsInformation/queryMaximumReplies', ({ data: { knowLedgeId, searchContent }, db }) => {
  const replies = (id: string) => db.newsComments.filter(one => one.informationNumber === id).length
  // The sort is stable: articles with equally many comments keep the order that `findArticles`
  // gave them.
  return findArticles(db.news, { knowLedgeId, searchValue: searchContent }).sort((a, b) => replies(b.id) - replies(a.id))
})
