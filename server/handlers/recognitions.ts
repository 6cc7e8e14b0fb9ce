import { describePhoto } from '../assistant/photo'
import { on, refuse, type Call } from '../core/on'
import { newId, stamp } from '../core/database'

const dailyLimit = 3
const dayOf = (time: string) => time.slice(0, 10)
const ofToday = ({ user, db }: Pick<Call, 'user' | 'db'>) => db.recognitions.filter(one => one.createBy === user.id && dayOf(one.createTime) === dayOf(stamp()))

on('GET imageUnderstanding/imageUnderstanding/queryCount', call => ofToday(call).length)

on('POST imageUnderstanding/imageUnderstanding/add', call => {
  const { data: { image }, user, db } = call
  if (!image) refuse('请先上传图片')
  const today = ofToday(call)
  // The same photo again doesn't count: it may be a double tap
  if (!today.some(one => one.image === image)) {
    if (today.length >= dailyLimit) refuse(`今天已经识别${dailyLimit}次，明天再来吧`)
    db.recognitions.unshift({ id: newId(), createBy: user.id, image, createTime: stamp() })
  }
  return describePhoto(image).cont
})

on('GET imageUnderstanding/imageUnderstanding/selectList', ({ user, db }) => {
  const own = db.recognitions.filter(one => one.createBy === user.id)
  const days = [...new Set(own.map(one => dayOf(one.createTime)))]
  return days.map(createTime => ({ createTime, imageUnderstandingList: own.filter(one => dayOf(one.createTime) === createTime) }))
})
