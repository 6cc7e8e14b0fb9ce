import type { WorkItem } from '../../src/domain/feedItem'
import { type FarmWork, industryNames, jobNames, requirementNames, settlement, transport, WorkState } from '../../src/domain/farmWork'
import { type Fields, onOpen } from '../core/on'
import { daysAgo, type Village } from '../core/village'
import { viewsOf } from '../lists/counts'
import { filtered } from '../lists/filter'

/** A farm work as lists hold it. */
export const toWorkItem = (db: Village, work: FarmWork): WorkItem => ({
  different: 2,
  farmWorkId: work.id,
  anew: work.releaseTime > daysAgo(1) ? 1 : 0,
  workTitle: work.workTitle,
  workDetails: work.workDetails,
  workQuotation: work.workQuotation,
  lowestPrice: work.lowestPrice,
  workloadUnit: work.workloadUnit,
  industryRequired: work.industryRequired,
  industryProfession: work.industryProfession,
  settlementMethod: work.settlementMethod,
  industryName: industryNames(work.industryRequired).join(),
  transferName: transport(work.provideTransportation),
  jobRequirementName: requirementNames(work.jobRequirement).join(),
  settlementMethodName: settlement(work.settlementMethod),
  chineseAddress: work.chineseAddress,
  mapLongitude: work.mapLongitude,
  mapLatitude: work.mapLatitude,
  createTime: work.createTime,
  releaseTime: work.releaseTime,
  avatar: db.users.find(one => one.id === work.createBy)?.avatar,
  contactName: work.contactName,
  pageView: viewsOf(db, work.id),
})

/** Published farm works, narrowed by the list filter; the newest first unless the asker wants it otherwise. */
export const findWorks = (db: Village, asked: Fields) =>
  filtered(db.works.filter(one => one.farmState === WorkState.published), { require: 'desc', ...asked }, work => ({
    id: work.id,
    texts: [work.workTitle, work.workDetails, jobNames(work.industryProfession), industryNames(work.industryRequired), work.chineseAddress],
    price: Number(work.workQuotation),
    point: work.mapLongitude === '' || work.mapLatitude === '' ? undefined : [work.mapLongitude, work.mapLatitude],
    codes: {
      industryRequired: work.industryRequired, industryProfession: work.industryProfession,
      settlementMethod: work.settlementMethod, provideTransportation: work.provideTransportation,
    },
    time: work.releaseTime,
  })).map(work => toWorkItem(db, work))

onOpen('POST nmhzfarmwork/zidiFarmWork/queryWorkListApp', ({ data, db }) => findWorks(db, data))
