import { WorkUnit } from '../../src/domain/farmWork'
import type { MachineItem, SupplyItem, WorkerItem, WorkItem } from '../../src/domain/feedItem'
import { findMachines } from '../rules/machines'
import { findSupplies } from '../rules/supplies'
import { findWorkers } from '../rules/workers'
import { findWorks } from '../rules/works'
import type { Ground } from './search'

export const machines: Ground<MachineItem> = {
  find: findMachines,
  idOf: one => one.machineryId,
  priceOf: one => one.rentalUnitPrice,
  pointOf: (db, id) => {
    const machine = db.machines.find(one => one.id === id)
    return machine && [machine.machineryLongitude, machine.machineryLatitude]
  },
}

export const supplies: Ground<SupplyItem> = {
  find: findSupplies,
  idOf: one => one.materialId,
  nameOf: one => one.agriculturalMaterialName ?? '',
  priceOf: one => one.agriculturalMaterialPrice,
}

/** With the phone number that the assistant dials. */
export const workers: Ground<WorkerItem & { phone?: string }> = {
  find: (db, asked) => findWorkers(db, asked).map(one => ({ ...one, phone: db.users.find(user => user.id === one.createBy)?.phone })),
  idOf: one => one.lookFarmPeopleId,
  priceOf: one => one.receiveOrderPrice,
  pointOf: (db, id) => {
    const worker = db.workers.find(one => one.id === id)
    return worker && [worker.peopleLongitude, worker.peopleLatitude]
  },
}

/** Only days compare with days: what is paid by the mu has no place in a range of prices. */
export const works: Ground<WorkItem> = {
  find: findWorks,
  idOf: one => one.farmWorkId,
  priceOf: one => (Number(one.workloadUnit) === WorkUnit.day ? one.workQuotation : 0),
  pointOf: (db, id) => {
    const work = db.works.find(one => one.id === id)
    return work && work.mapLongitude !== '' && work.mapLatitude !== '' ? [work.mapLongitude, work.mapLatitude] : undefined
  },
}
