import { FeedKind, type MachineItem, type WholeItem } from '../../src/domain/feedItem'
import type { MachinesAsked } from '../../src/domain/listFilter'
import {
  cropNames, type Machine, type MachineField, machineFields, type MachineInput, machineService, MachineState, rentalRequirement, type WrittenMachine,
} from '../../src/domain/machine'
import { SupplyState } from '../../src/domain/supply'
import type { Database } from '../core/database'
import type { Received } from '../core/data'
import type { StoredMachine } from '../seed/machines'
import type { User } from '../seed/users'
import { hiresDone, viewsOf } from './counts'
import { filtered } from './listFilter'
import { ownerOf } from './sellers'

/** The state that a machine has apart from its current job. Only an open machine can be hired. */
export const stateApartFromJob = ({ onState, stateBefore = MachineState.open }: StoredMachine) => (onState === MachineState.working ? stateBefore : onState)

export const hasLicence = (db: Database, userId: string) => db.licences.some(one => one.createBy === userId)

const typeName = (db: Database, machine: Machine) => db.categories.find(one => one.id === machine.machineType)?.name ?? ''

export const toMachineItem = (db: Database, machine: Machine): WholeItem<MachineItem, 'id'> => ({
  different: FeedKind.machine,
  machineryId: machine.id,
  hostPicture: machine.hostPicture,
  workPhoto: machine.workPhoto,
  affiliatedCompany: machine.affiliatedCompany,
  machineryName: machine.machineryName,
  rentalRequirementName: rentalRequirement(machine.rentalRequirements),
  machineTypeName: typeName(db, machine),
  cropName: cropNames(machine.applicableObjects)[0] ?? '',
  rentalUnitPrice: machine.rentalUnitPrice,
  serviceValue: [machineService(machine.services)].filter(Boolean),
  taskNumber: hiresDone(db, machine.id),
  chineseAddress: machine.chineseAddress,
  countyDistrict: /(?<![^省市])[^省市]+?[区县]/.exec(machine.chineseAddress)?.[0] ?? '',
  rentalRequire_dictText: rentalRequirement(machine.rentalRequirements),
  workEfficiency: machine.workEfficiency,
  machineryLongitude: machine.machineryLongitude,
  machineryLatitude: machine.machineryLatitude,
  pageView: viewsOf(db, machine.id),
})

/** Machines that can be hired, narrowed by the list filter. A machine that is working at the moment can be hired for later. */
export const findMachines = (db: Database, filter: Received<MachinesAsked>) =>
  filtered(db.machines.filter(one => stateApartFromJob(one) === MachineState.open), filter, machine => ({
    id: machine.id,
    texts: [machine.machineryName, typeName(db, machine), cropNames(machine.applicableObjects), machine.chineseAddress],
    price: Number(machine.rentalUnitPrice),
    point: [machine.machineryLongitude, machine.machineryLatitude],
    codes: {
      machineType: machine.machineType, applicableObjects: machine.applicableObjects, applicableStage: String(machine.applicableStage),
      // 0 in the filter means both kinds of owner
      affiliation: machine.affiliatedCompany ? '0,2' : '0,1',
    },
    time: machine.createTime,
  })).map(machine => toMachineItem(db, machine))

/** Everything that a machine's page shows. A deleted machine may still come from an order. */
export function machineDetail(db: Database, machine: StoredMachine, viewer?: User) {
  const owner = db.users.find(one => one.id === machine.createBy)
  return {
    ...machine,
    ...ownerOf(db, machine, viewer),
    machineTypeText: db.categories.find(one => one.id === machine.machineType)?.name,
    applicationEnvironmentText: db.dictionaries.application_environment!.find(one => Number(one.value) === machine.applicationEnvironment)?.text ?? '',
    contactPhone: owner?.phone,
    contactWechat: '',
    username: owner?.username,
    productStatus: stateApartFromJob(machine) === MachineState.takenDown ? SupplyState.takenOff : undefined,
    licenseStatus: Number(hasLicence(db, machine.createBy)),
  }
}

/** Takes from a request only those fields of a machine that users may edit. Fields that weren't sent stay out. */
export const editableFieldsOf = (data: Received<MachineInput>): Partial<WrittenMachine> =>
  Object.fromEntries((Object.entries(machineFields) as [MachineField, typeof machineFields[MachineField]][])
    .filter(([name]) => name in data)
    .map(([name, { kind }]) => [name, kind === 'text' ? String(data[name] ?? '').trim() : Number(data[name]) || 0]))
