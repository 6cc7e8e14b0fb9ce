import { readDemand, demandTitle } from '../reading/demand'
import { readWork } from '../reading/work'
import { cutText } from '../reading/cutText'
import { on, refuse } from '../core/on'
import { isOperator } from '../rules/operators'
import { addWork } from '../rules/works'

on('POST nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork', ({ data, user, db }) => {
  const text = cutText(String(data.farmWorkContent ?? '').trim(), 600)
  if (!text) refuse('请说一说要找人干什么活')
  const demand = readDemand(text)
  addWork(db, {
    createBy: user.id,
    inWords: true,
    workTitle: demand ? demandTitle(demand) : cutText(text, 20),
    workDetails: text,
    workplacePhoto: '',
    chineseAddress: data.chineseAddress ?? '',
    mapLatitude: Number(data.mapLatitude) || '',
    mapLongitude: Number(data.mapLongitude) || '',
    contactName: user.realname,
    contactPhone: user.phone,
    ...readWork(text),
    jobRequirement: '',
  }, isOperator(user))
  // The reply has no `result`, because the app then gets the whole reply, in which it reads `success`
  return Response.json({ success: true, message: '', code: 200 })
})
