import { cropNames, type Machine, MachineState } from '../../src/domain/machine'
import { SupplyState } from '../../src/domain/supply'
import { onOpen } from '../core/on'
import type { Village } from '../core/village'
import { leaveFootprint } from '../rules/marks'
import { ownerOf } from '../rules/sellers'
import { hasLicence } from '../seed/licences'
import { standingOf } from '../seed/machines'
import type { User } from '../seed/users'

/** A machine with all that its page shows, also one that only an order remembers. */
export function machineDetail(db: Village, machine: Machine, viewer?: User) {
  const owner = db.users.find(one => one.id === machine.createBy)
  return {
    ...machine,
    ...ownerOf(db, machine, viewer),
    machineTypeText: db.categories.find(one => one.id === machine.machineType)?.name,
    applicationEnvironmentText: db.dictionaries.application_environment!.find(one => Number(one.value) === machine.applicationEnvironment)?.text ?? '',
    cropName: cropNames(machine.applicableObjects).join(),
    machineSize: machine.machineSize ?? '',
    contactPhone: owner?.phone,
    contactWechat: '',
    username: owner?.username,
    productStatus: standingOf(machine) === MachineState.takenDown ? SupplyState.takenOff : undefined,
    licenseStatus: Number(hasLicence(db, machine.createBy)),
  }
}

onOpen('POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineListDetail', ({ data, user, db }) => {
  const machine = db.machines.find(one => one.id === String(data.machineId))
  if (!machine) return []
  leaveFootprint({ data, user, db }, 'machine', machine.id)
  return [machineDetail(db, machine, user)]
})
