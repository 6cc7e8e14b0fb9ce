import { cropNames } from '../../src/domain/machine'
import { onOpen } from '../core/on'
import { leaveFootprint } from '../lists/marks'
import { ownerOf } from '../lists/owner'

onOpen('POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineListDetail', ({ data, user, db }) => {
  const machine = db.machines.find(one => one.id === String(data.machineId))
  if (!machine) return []
  leaveFootprint({ data, user, db }, 'machine', machine.id)
  const terrain = db.dictionaries.application_environment!.find(one => Number(one.value) === machine.applicationEnvironment)
  const contactPhone = db.users.find(one => one.id === machine.createBy)?.phone
  return [{
    ...machine,
    ...ownerOf(db, machine, user),
    machineTypeText: db.categories.find(one => one.id === machine.machineType)?.name,
    applicationEnvironmentText: terrain?.text ?? '',
    cropName: cropNames(machine.applicableObjects).join(),
    machineSize: '',
    contactPhone,
    contactWechat: '',
  }]
})
