// Profiles of workers who look for farm work.
import { regionText } from '../../src/domain/address'
import { WorkerProfileState, industryNames, jobNames, type WorkerProfileRecord } from '../../src/domain/farmWork'
import { FeedKind, type WholeItem, type WorkerItem } from '../../src/domain/feedItem'
import type { Database } from '../core/database'
import { viewsOf, worksDone } from './counts'
import { type AskedList, filtered } from './listFilter'

export function toWorkerItem(db: Database, worker: WorkerProfileRecord): WholeItem<WorkerItem> {
  const user = db.users.find(one => one.id === worker.createBy)
  return {
    different: FeedKind.worker,
    createBy: worker.createBy,
    lookFarmPeopleId: worker.id,
    avatar: user?.avatar,
    realName: user?.realname,
    receiveOrderPrice: worker.receiveOrderPrice,
    sex: user?.sex,
    ageRange: worker.ageRange,
    age: Number(worker.ageRange),
    receiveOrderRequirement: worker.receiveOrderRequirement,
    receiveOrderRange: worker.receiveOrderRange,
    industryName: industryNames(worker.industry).join(),
    masterWorkTypeName: jobNames(worker.masterWorkType).join(),
    masterWorkType: worker.masterWorkType,
    number: worksDone(db, worker),
    workAddress: worker.workAddress,
    chineseAddress: regionText(worker.workAddress),
    mapLongitude: worker.peopleLongitude,
    mapLatitude: worker.peopleLatitude,
    pageView: viewsOf(db, worker.id),
  }
}

/** Whether publishers can find the worker. Each worker decides this in the profile. */
export const isVisible = (worker: WorkerProfileRecord) => Number(worker.receiveOrderStatus) === WorkerProfileState.shown

/** The workers that publishers can find, narrowed by the list filter. */
export const findWorkers = (db: Database, filter: AskedList) =>
  filtered(db.workers.filter(isVisible), filter, worker => ({
    id: worker.id,
    texts: [
      db.users.find(one => one.id === worker.createBy)?.realname, worker.receiveOrderRequirement,
      jobNames(worker.masterWorkType), industryNames(worker.industry), regionText(worker.workAddress),
    ],
    price: Number(worker.receiveOrderPrice),
    point: [worker.peopleLongitude, worker.peopleLatitude],
    time: worker.createTime,
    codes: { industryRequired: worker.industry, industryProfession: worker.masterWorkType },
  })).map(worker => toWorkerItem(db, worker))
