import { distributionNames, type MachineWork, type MachineWorkItem } from '../../src/domain/machineWork'
import type { Village } from '../core/village'
import { viewsOf } from './counts'

export const categoryName = (db: Village, id: string) => db.categories.find(one => one.id === id)?.name ?? ''

export function toMachineWorkItem(db: Village, work: MachineWork): MachineWorkItem {
  const poster = db.users.find(one => one.id === work.createBy)
  return {
    ...work,
    cropTypeName: categoryName(db, work.cropType),
    machineTypeName: categoryName(db, work.machineryType),
    massifName: distributionNames[work.massifDistribution],
    pageView: viewsOf(db, work.id),
    realName: poster?.realname ?? '',
    phone: poster?.phone ?? '',
    avatar: poster?.avatar ?? '',
  }
}
