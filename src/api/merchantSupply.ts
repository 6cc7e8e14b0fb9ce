/*
 * Requests that list, edit and delete agricultural materials and query their state. The query by
 * id is `informationDetail` of `./order` under another name, so a change there also reaches
 * whoever imports it from here.
 */
import { delText, get, postText } from '@/utils/operation'

export const agriculturalMaterialInformationDelete = delText('agricultural_material_information/agriculturalMaterialInformation/delete')
export const agriculturalMaterialInformationEdit = postText('agricultural_material_information/agriculturalMaterialInformation/edit')
export const editAndSpecifications = postText('agricultural_material_information/agriculturalMaterialInformation/editAndSpecifications')
export { informationDetail as getAgriculturalMaterialInformationById } from './order'
export const queryPcPageList = get('agricultural_material_information/agriculturalMaterialInformation/queryPcPageList')
export const queryState = get('agricultural_material_information/agriculturalMaterialInformation/queryState')
