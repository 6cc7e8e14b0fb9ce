// Machine demands: users who look for a machine.
import { distributionNames, type MachineDemand } from '../../src/domain/machineDemand'
import type { Database } from '../core/database'
import type { StoredMachineDemand } from '../seed/machineDemands'
import { viewsOf } from './counts'

export const categoryName = (db: Database, id: string) => db.categories.find(one => one.id === id)?.name ?? ''

export function toMachineDemand(db: Database, demand: StoredMachineDemand): MachineDemand {
  const publisher = db.users.find(one => one.id === demand.createBy)
  return {
    ...demand,
    cropTypeName: categoryName(db, demand.cropType),
    machineTypeName: categoryName(db, demand.machineryType),
    massifName: distributionNames[demand.massifDistribution],
    pageView: viewsOf(db, demand.id),
    realName: publisher?.realname ?? '',
    phone: publisher?.phone ?? '',
    avatar: publisher?.avatar ?? '',
  }
}
