import { MachineState } from '../../src/domain/machine'
import { onPublic, paged } from '../core/on'
import { findMachines, toMachineItem } from '../rules/machines'

onPublic('POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineryListApp', ({ data, db }) => findMachines(db, data))

onPublic('GET agriculturalmachineryinformation/agriculturalMachineryInformation/getAgriculturalByUserId', ({ data, db }) =>
  paged(db.machines.filter(one => one.createBy === data.userId && one.onState === MachineState.open), data).records.map(one => toMachineItem(db, one)))
