import type { ManagedSupply, SupplyCounts, SupplyEdit } from '@/domain/managedSupply'
import type { SupplyState } from '@/domain/supply'
import { delText, get, postText } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

export const agriculturalMaterialInformationDelete = delText<{ id: string }>('agricultural_material_information/agriculturalMaterialInformation/delete')
export const agriculturalMaterialInformationEdit = postText<{ id: string; productStatus: SupplyState; index: number }>('agricultural_material_information/agriculturalMaterialInformation/edit')
export const editAndSpecifications = postText<SupplyEdit>('agricultural_material_information/agriculturalMaterialInformation/editAndSpecifications')
export { informationDetail as getAgriculturalMaterialInformationById } from './order'
export const queryPcPageList = get<PageResult<ManagedSupply>>('agricultural_material_information/agriculturalMaterialInformation/queryPcPageList')
export const queryState = get<SupplyCounts>('agricultural_material_information/agriculturalMaterialInformation/queryState')
