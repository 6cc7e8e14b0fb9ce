import { onPublic } from '../core/on'
import { machineDetail } from '../rules/machines'
import { addFootprint } from '../rules/marks'

onPublic('POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineListDetail', ({ data, user, db }) => {
  const machine = db.machines.find(one => one.id === String(data.machineId))
  if (!machine) return []
  addFootprint({ data, user, db }, 'machine', machine.id)
  return [machineDetail(db, machine, user)]
})
