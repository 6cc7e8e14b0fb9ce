import { onOpen, refuse } from '../core/on'
import { wantedIds } from '../lists/filter'
import { leaveFootprint } from '../lists/marks'

onOpen('GET news_information/newsInformation/getList', ({ data, db }) => {
  const wanted = wantedIds(data.ids)
  return db.news.filter(one => !wanted || wanted.includes(one.id))
})

onOpen('POST news_information/newsInformation/queryById', ({ data, user, db, request }) => {
  const article = db.news.find(one => one.id === data.associationNumber) ?? refuse('这篇文章已经撤下了')
  leaveFootprint({ data, user, db }, 'news', article.id)
  // Pages know films by their full addresses
  const { origin } = new URL(request.url)
  return { ...article, informationalContent: article.informationalContent.replaceAll(' src="/', ` src="${origin}/`) }
})
