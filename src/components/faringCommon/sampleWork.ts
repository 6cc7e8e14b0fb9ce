import type { FarmWork } from '@/domain/farmWork'

type Shown = 'id' | 'createBy' | 'workTitle' | 'workDetails' | 'chineseAddress' | 'mapLatitude' | 'mapLongitude'
  | 'contactName' | 'contactPhone' | 'peopleNumber' | 'workloadMu' | 'workQuotation'
export type CardWork = Pick<FarmWork, Shown> & {
  workloadUnit?: FarmWork['workloadUnit']
  /** number of workers who have signed up */
  applicantNum?: number | string
}

/** Demo data for `faringCommon.vue` when it opens as a page, without a farm work. */
export const sampleWork: CardWork = {
  id: '1',
  createBy: '1',
  workTitle: '杨树林砍树找帮手',
  workDetails: '两亩杨树，锯倒后截成两米一段装车。油锯和绳子都有，要有力气、听指挥的，中午管饭。',
  chineseAddress: '山东省菏泽市牡丹区沙土镇',
  mapLatitude: 35.244,
  mapLongitude: 115.684,
  contactName: '王师傅',
  contactPhone: '13800000000',
  peopleNumber: '3',
  workloadMu: '2',
  workQuotation: '100',
  applicantNum: 1,
}
