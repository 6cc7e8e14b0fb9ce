import type { Machine, MachineInput, MachineState } from '@/domain/machine'
import { del, get, post } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

/** What narrows the operators' list; an empty field narrows nothing. */
export interface MachineFilter {
  machineryName: string
  recommend: 'Y' | 'N' | ''
  onState: MachineState | ''
  /** id of an enterprise */
  affiliatedCompany: string
  applicableStage: string
  applicationEnvironment: string
  machineSort: string
}

export const agriculturalMachineryDel = del<string, { id: string }>('merchant/agriculturalMachineryInformation/delete')
export const agriculturalMachineryEdit = post<string, MachineInput>('merchant/agriculturalMachineryInformation/edit')
export const agriculturalMachineryList = get<PageResult<Machine & { taskNumber: number }>, MachineFilter & { pageNo: number; pageSize: number }>('agriculturalmachineryinformation/agriculturalMachineryInformation/list')
export { queryById as agriculturalMachineryQueryById } from './machinery'
