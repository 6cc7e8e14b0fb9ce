import type { ManagedSupply, SupplyCounts, SupplyEdit } from '@/domain/managedSupply'
import type { SupplyState } from '@/domain/supply'
import { del, get, post } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

export const agriculturalMaterialInformationDelete = del<string, { id: string }>('agricultural_material_information/agriculturalMaterialInformation/delete')
export const agriculturalMaterialInformationEdit = post<string, { id: string; productStatus: SupplyState; index: number }>('agricultural_material_information/agriculturalMaterialInformation/edit')
export const editAndSpecifications = post<string, SupplyEdit>('agricultural_material_information/agriculturalMaterialInformation/editAndSpecifications')
export { informationDetail as getAgriculturalMaterialInformationById } from './order'
export const queryPcPageList = get<PageResult<ManagedSupply>>('agricultural_material_information/agriculturalMaterialInformation/queryPcPageList')
export const queryState = get<SupplyCounts>('agricultural_material_information/agriculturalMaterialInformation/queryState')
