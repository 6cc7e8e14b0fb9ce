import type { ListedMachine, MachineInput, MachineState } from '@/domain/machine'
import { delText, get, postText } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

/** Filter of the operators' list; empty fields don't filter. */
export interface MachineFilter {
  machineryName: string
  recommend: 'Y' | 'N' | ''
  onState: MachineState | ''
  affiliatedCompany: string
  applicableStage: string
  applicationEnvironment: string
  machineSort: string
}

export const agriculturalMachineryDel = delText<{ id: string }>('merchant/agriculturalMachineryInformation/delete')
export const agriculturalMachineryEdit = postText<MachineInput>('merchant/agriculturalMachineryInformation/edit')
export const agriculturalMachineryList = get<PageResult<ListedMachine & { taskNumber?: number }>, MachineFilter & { pageNo: number; pageSize: number }>('agriculturalmachineryinformation/agriculturalMachineryInformation/list')
export { queryById as agriculturalMachineryQueryById } from './machinery'
