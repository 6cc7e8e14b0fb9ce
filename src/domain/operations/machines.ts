/*
 * Types the machine requests: paged lists, filtered search, details, positions, and adding,
 * editing or deleting. Editing and deleting exist under two path prefixes whose types differ, so
 * the chosen key decides which fields may be sent and whether a string comes back.
 */
import type { MachineDetail } from '../details'
import type { MachineItem } from '../feedItem'
import type { MachinesAsked } from '../listFilter'
import type { ListedMachine, Machine, MachineFilter, MachineInput, MachinePosition, MachineState } from '../machine'
import type { FootprintKind } from '../mark'

declare module '../operation' {
  // `add` drops id and chineseAddress from MachineInput, and the first `edit` drops only
  // chineseAddress. The merchant `edit` takes all of MachineInput plus the remaining Machine
  // fields as optional; shared keys are omitted from Machine first, so they keep MachineInput's
  // type instead of an intersection of both.
  interface Operations {
    'GET agriculturalmachineryinformation/agriculturalMachineryInformation/AgriculturalMachineryList': {
      takes: PageAsked
      answers: (ListedMachine & { number?: number })[]
    }
    'GET agriculturalmachineryinformation/agriculturalMachineryInformation/getAgriculturalByUserId': {
      takes: { userId: string; onState: MachineState.open } & PageAsked
      /**
       * Items come without an id, here and in queryFarmMachineryListApp, so a list keyed by `id`
       * has to take its key from another field.
       */
      answers: Omit<MachineItem, 'id'>[]
    }
    'POST agriculturalmachineryinformation/agriculturalMachineryInformation/add': { takes: Omit<MachineInput, 'id' | 'chineseAddress'> }
    'DELETE agriculturalmachineryinformation/agriculturalMachineryInformation/delete': { takes: { id: string } }
    'POST agriculturalmachineryinformation/agriculturalMachineryInformation/edit': { takes: Omit<MachineInput, 'chineseAddress'> }
    'POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineryListApp': { takes: MachinesAsked; answers: Omit<MachineItem, 'id'>[] }
    'POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineListDetail': {
      /**
       * machineId alone is enough; browseType and createBy can each be left out.
       */
      takes: { machineId: string; browseType?: FootprintKind; createBy?: string }
      /**
       * The answer is an array even though one machine is asked for, so handle the empty case
       * before taking the first element.
       */
      answers: MachineDetail[]
    }
    'GET agriculturalmachineryinformation/agriculturalMachineryInformation/queryById': { takes: { id: string }; answers: Machine }
    'DELETE merchant/agriculturalMachineryInformation/delete': { takes: { id: string }; answers: string }
    'POST merchant/agriculturalMachineryInformation/edit': { takes: MachineInput & Partial<Omit<Machine, keyof MachineInput>>; answers: string }
    'GET agriculturalmachineryinformation/agriculturalMachineryInformation/list': {
      takes: MachineFilter & PageAsked
      /**
       * This list adds an optional taskNumber to each row, while AgriculturalMachineryList adds an
       * optional `number`; a component showing both must read the right one.
       */
      answers: PageResult<ListedMachine & { taskNumber?: number }>
    }
    'GET agriculturalmachineryinformation/agriculturalMachineryInformation/agrMachinePositionInfo': { answers: { name: string; value: MachinePosition[] }[] }
  }
}
