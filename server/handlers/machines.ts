import { FeedKind, type MachineItem } from '../../src/domain/feedItem'
import { cropNames, type Machine, machineService, MachineState, rentalRequirement } from '../../src/domain/machine'
import { type Fields, onOpen, paged } from '../core/on'
import type { Village } from '../core/village'
import { hiresDone, viewsOf } from '../rules/counts'
import { filtered } from '../rules/filter'
import { standingOf } from '../seed/machines'

const typeName = (db: Village, machine: Machine) => db.categories.find(one => one.id === machine.machineType)?.name ?? ''

/** A machine as lists hold it. */
export const toMachineItem = (db: Village, machine: Machine): MachineItem => ({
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
  countyDistrict: /[^省市]+?[区县]/.exec(machine.chineseAddress)?.[0] ?? '',
  rentalRequire_dictText: rentalRequirement(machine.rentalRequirements),
  workEfficiency: machine.workEfficiency,
  machineryLongitude: machine.machineryLongitude,
  machineryLatitude: machine.machineryLatitude,
  pageView: viewsOf(db, machine.id),
})

/** Machines that can be hired, also while they work for somebody, narrowed by the list filter. */
export const findMachines = (db: Village, asked: Fields) =>
  filtered(db.machines.filter(one => standingOf(one) === MachineState.open), asked, machine => ({
    id: machine.id,
    texts: [machine.machineryName, typeName(db, machine), cropNames(machine.applicableObjects), machine.chineseAddress],
    price: machine.rentalUnitPrice,
    point: [machine.machineryLongitude, machine.machineryLatitude],
    codes: {
      machineType: machine.machineType, applicableObjects: machine.applicableObjects, applicableStage: String(machine.applicableStage),
      // 0 asks for both kinds of owner
      affiliation: machine.affiliatedCompany ? '0,2' : '0,1',
    },
    time: machine.createTime,
  })).map(machine => toMachineItem(db, machine))

onOpen('POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineryListApp', ({ data, db }) => findMachines(db, data))

onOpen('GET agriculturalmachineryinformation/agriculturalMachineryInformation/getAgriculturalByUserId', ({ data, db }) =>
  paged(db.machines.filter(one => one.createBy === data.userId && one.onState === MachineState.open), data).records.map(one => toMachineItem(db, one)))
