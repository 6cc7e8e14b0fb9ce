import { cropNames } from '../../src/domain/machine'
import { onOpen } from '../core/on'
import { ownerOf } from '../lists/owner'

onOpen('POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineListDetail', ({ data, db }) => {
  const machine = db.machines.find(one => one.id === String(data.machineId))
  if (!machine) return []
  const contactPhone = db.users.find(one => one.id === machine.createBy)?.phone
  return [{
    ...machine,
    ...ownerOf(db, machine),
    machineTypeText: db.categories.find(one => one.id === machine.machineType)?.name,
    applicationEnvironmentText: db.dictionaries.application_environment!.find(one => Number(one.value) === machine.applicationEnvironment)?.text ?? '',
    cropName: cropNames(machine.applicableObjects).join(),
    machineSize: '',
    contactPhone,
    contactWechat: '',
  }]
})
