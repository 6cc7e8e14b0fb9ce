import { cropNames, type MachinePosition, rentalRequirement } from '../../src/domain/machine'
import { onOpen } from '../core/on'
import { findMachines } from './machines'

/** The large screen's names for kinds that the village knows under names of its own. */
const screenNames: Record<string, string> = { 小麦收割机: '联合收割机', 玉米收割机: '联合收割机', 旋耕机: '履带旋耕机' }

onOpen('GET agriculturalmachineryinformation/agriculturalMachineryInformation/agrMachinePositionInfo', ({ db }) => {
  const groups = new Map<string, MachinePosition[]>()
  for (const { machineryId, machineTypeName = '' } of findMachines(db, {})) {
    const machine = db.machines.find(one => one.id === machineryId)!
    const name = screenNames[machineTypeName] ?? machineTypeName
    groups.set(name, [...groups.get(name) ?? [], {
      ...machine,
      machineType: machineTypeName,
      applicableObjects: cropNames(machine.applicableObjects).join('、'),
      rentalRequire: rentalRequirement(machine.rentalRequirements),
    }])
  }
  return [...groups].map(([name, value]) => ({ name, value }))
})
