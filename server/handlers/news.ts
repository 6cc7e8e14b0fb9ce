import { onOpen } from '../core/on'
import { wantedIds } from '../lists/filter'

onOpen('GET news_information/newsInformation/getList', ({ data, db }) => {
  const wanted = wantedIds(data.ids)
  return db.news.filter(one => !wanted || wanted.includes(one.id))
})
