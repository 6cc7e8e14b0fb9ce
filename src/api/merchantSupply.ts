import { del, get, post } from '@/utils/operation'

export const agriculturalMaterialInformationDelete = del('agricultural_material_information/agriculturalMaterialInformation/delete')
export const agriculturalMaterialInformationEdit = post('agricultural_material_information/agriculturalMaterialInformation/edit')
export const queryPcPageList = get('agricultural_material_information/agriculturalMaterialInformation/queryPcPageList')
export const queryState = get('agricultural_material_information/agriculturalMaterialInformation/queryState')

// No page calls these
export const deleteSpecifications = del('agricultural_material_specifications/agriculturalMaterialSpecifications/delete')
export const editAndSpecifications = post('agricultural_material_information/agriculturalMaterialInformation/editAndSpecifications')
export const getAgriculturalMaterialInformationById = post('agricultural_material_information/agriculturalMaterialInformation/getAgriculturalMaterialInformationById')
export const selectByUserId = get('merchant/expressTemplate/getTemplateIntroduction')
export const updateBatchById = post('agricultural_material_specifications/agriculturalMaterialSpecifications/updateBatchById')
