import type { Machine } from '@/domain/machine'
import { del, get, post } from '@/utils/operation'

export const agriculturalMachineryDel = del('merchant/agriculturalMachineryInformation/delete')
export const agriculturalMachineryEdit = post('merchant/agriculturalMachineryInformation/edit')
export const agriculturalMachineryList = get('agriculturalmachineryinformation/agriculturalMachineryInformation/list')
export const agriculturalMachineryQueryById = get<Machine, { id: string }>('agriculturalmachineryinformation/agriculturalMachineryInformation/queryById')
