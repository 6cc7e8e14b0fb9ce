import { get, post } from '@/utils/operation'

export const advertisementban = get('system/homepageAdvertisingConfiguration/SearchForUniqueAdvertisements')
export const classificationList = get('sys/category/loadTreeRoot')
export const queryAgriculturalMaterialListApp = post('agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp')
