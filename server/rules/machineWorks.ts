// Machine demands: users who look for a machine.
import { distributionNames, type MachineWorkItem } from '../../src/domain/machineWork'
import type { Database } from '../core/database'
import type { StoredMachineWork } from '../seed/machineWorks'
import { viewsOf } from './counts'

export const categoryName = (db: Database, id: string) => db.categories.find(one => one.id === id)?.name ?? ''

export function toMachineWorkItem(db: Database, work: StoredMachineWork): MachineWorkItem {
  const publisher = db.users.find(one => one.id === work.createBy)
  return {
    ...work,
    cropTypeName: categoryName(db, work.cropType),
    machineTypeName: categoryName(db, work.machineryType),
    massifName: distributionNames[work.massifDistribution],
    pageView: viewsOf(db, work.id),
    realName: publisher?.realname ?? '',
    phone: publisher?.phone ?? '',
    avatar: publisher?.avatar ?? '',
  }
}
