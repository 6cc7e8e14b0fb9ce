import type { RatingReply } from '../../src/domain/rating'
import { on, onPublic, paged, refuse } from '../core/on'
import { newId, stamp } from '../core/database'

on('POST sys/commentManagement/add', ({ data, user, db }) => {
  const rating = db.ratings.find(one => one.orderId === String(data.correlationId)) ?? refuse('这条评价已不存在')
  const commentContent = String(data.commentContent ?? '').trim() || refuse('请写下您的评论')
  db.ratingReplies.unshift({ id: newId(), correlationId: rating.orderId, createBy: user.id, commentContent, createTime: stamp() })
})

onPublic('GET sys/commentManagement/getList', ({ data, db }) =>
  paged(db.ratingReplies.filter(one => one.correlationId === String(data.correlationId)), data).records.map((reply): RatingReply => {
    const person = db.users.find(one => one.id === reply.createBy)
    return { ...reply, realname: person?.realname, avatar: person?.avatar }
  }))
