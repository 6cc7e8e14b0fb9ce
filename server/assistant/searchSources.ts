import { WorkUnit } from '../../src/domain/farmWork'
import type { MachineItem, SupplyItem, WorkerItem, WorkItem } from '../../src/domain/feedItem'
import { findMachines } from '../rules/machines'
import { findSupplies } from '../rules/supplies'
import { findWorkers } from '../rules/workers'
import { findWorks } from '../rules/works'
import type { SearchSource } from './search'

export const machines: SearchSource<MachineItem> = {
  find: findMachines,
  idOf: one => one.machineryId,
  nameOf: one => one.machineryName ?? '',
  priceOf: one => one.rentalUnitPrice,
  pointOf: (db, id) => {
    const machine = db.machines.find(one => one.id === id)
    return machine && [machine.machineryLongitude, machine.machineryLatitude]
  },
}

export const supplies: SearchSource<SupplyItem> = {
  find: findSupplies,
  idOf: one => one.materialId,
  nameOf: one => one.agriculturalMaterialName ?? '',
  priceOf: one => one.agriculturalMaterialPrice,
}

/** The assistant's answer also needs the worker's phone number, to call it. */
export const workers: SearchSource<WorkerItem & { phone?: string }> = {
  find: (db, asked) => findWorkers(db, asked).map(one => ({ ...one, phone: db.users.find(user => user.id === one.createBy)?.phone })),
  idOf: one => one.lookFarmPeopleId,
  priceOf: one => one.receiveOrderPrice,
  pointOf: (db, id) => {
    const worker = db.workers.find(one => one.id === id)
    return worker && [worker.peopleLongitude, worker.peopleLatitude]
  },
}

export const works: SearchSource<WorkItem> = {
  find: findWorks,
  idOf: one => one.farmWorkId,
  // Wages by the mu can't be compared with daily wages, so they stay out of the price range
  priceOf: one => (Number(one.workloadUnit) === WorkUnit.day ? one.workQuotation : 0),
  pointOf: (db, id) => {
    const work = db.works.find(one => one.id === id)
    return work && work.mapLongitude !== '' && work.mapLatitude !== '' ? [work.mapLongitude, work.mapLatitude] : undefined
  },
}
