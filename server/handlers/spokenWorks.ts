import dayjs from 'dayjs'
import { WorkState } from '../../src/domain/farmWork'
import { readDemand } from '../assistant/demand'
import { on, refuse } from '../core/on'
import { newId, stamp } from '../core/village'

interface Asked {
  farmWorkContent?: string
  mapLongitude?: string | number
  mapLatitude?: string | number
  chineseAddress?: string
}

/** Codes of the industries; what none of them names grows in a field. */
const industryForms: [RegExp, string][] = [
  [/树苗|造林|杨树/, '2'], [/鱼|虾/, '3'], [/羊|牛|猪|鸡|鸭/, '4'], [/大棚/, '5'], [/分拣|装箱|加工/, '6'],
]
const industryOf = (text: string) => industryForms.find(([form]) => form.test(text))?.[1] ?? '1'

on<Asked>('POST nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork', ({ data, user, db }) => {
  const text = String(data.farmWorkContent ?? '').trim().slice(0, 500)
  if (!text) refuse('请说一说要找人干什么活')
  const { people, work = '', jobs = '0001', price, unit = 1, mu } = readDemand(text) ?? {}
  const now = stamp()
  db.works.unshift({
    id: newId(),
    createBy: user.id,
    workTitle: work ? `找${people ? `${people}个` : ''}人${work}` : text.slice(0, 20),
    workDetails: text,
    workplacePhoto: '',
    chineseAddress: data.chineseAddress ?? '',
    mapLatitude: Number(data.mapLatitude) || '',
    mapLongitude: Number(data.mapLongitude) || '',
    contactName: user.realname,
    contactPhone: user.phone,
    peopleNumber: String(people ?? 1),
    workloadMu: String(mu ?? ''),
    workQuotation: String(price ?? ''),
    workloadUnit: unit,
    startTime: now,
    endTime: stamp(dayjs().add(7, 'day')),
    settlementMethod: unit === 1 ? '1' : '2',
    provideTransportation: '4',
    provideMeals: 0,
    industryRequired: industryOf(text),
    industryProfession: jobs,
    jobRequirement: '1,2',
    farmState: WorkState.published,
    createTime: now,
    releaseTime: now,
  })
  // The app reads the success of the whole reply, which it gets only when there is no result
  return Response.json({ success: true, message: '', code: 200 })
})
