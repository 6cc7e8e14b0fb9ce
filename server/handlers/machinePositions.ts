import { cropNames, type MachinePosition } from '../../src/domain/machine'
import { onPublic } from '../core/on'
import { findMachines } from '../rules/machines'

/** Types of machines that have another name on the dashboard. */
const screenNames: Record<string, string> = { 小麦收割机: '联合收割机', 玉米收割机: '联合收割机', 旋耕机: '履带旋耕机' }

onPublic('GET agriculturalmachineryinformation/agriculturalMachineryInformation/agrMachinePositionInfo', ({ db }) => {
  const groups: Record<string, MachinePosition[]> = {}
  for (const item of findMachines(db, {})) {
    const { brand, applicableObjects } = db.machines.find(one => one.id === item.machineryId)!
    const machineType = item.machineTypeName ?? ''
    const group = groups[screenNames[machineType] ?? machineType] ??= []
    group.push({ ...item, brand, machineType, applicableObjects: cropNames(applicableObjects).join('、'), rentalRequire: item.rentalRequire_dictText })
  }
  return Object.entries(groups).map(([name, value]) => ({ name, value }))
})
