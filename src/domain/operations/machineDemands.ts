/*
 * Types the posting, reading, listing and deleting of demands for machine work.
 */
import type { MachineDemand, MachineDemandForm } from '../machineDemand'

declare module '../operation' {
  interface Operations {
    'POST agriculturalmachineryinformation/agriculturalMachineryOperation/add': { takes: MachineDemandForm }
    'DELETE agriculturalmachineryinformation/agriculturalMachineryOperation/delete': { takes: { id: string } }
    'GET agriculturalmachineryinformation/agriculturalMachineryOperation/queryMachineOperationDetail': { takes: { id: string }; answers: MachineDemand }
    'GET agriculturalmachineryinformation/agriculturalMachineryOperation/queryMachineOperationList': {
      /**
       * queryType and isSelf are literal types, so this entry describes a single variant of the
       * query in which only createBy varies; any other number is a compile error.
       */
      takes: { createBy: string; queryType: 3; isSelf: 2 }
      answers: MachineDemand[]
    }
  }
}
