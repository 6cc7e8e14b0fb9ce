import { get, getMany } from '@/utils/operation'

export const advertisementban = get('system/homepageAdvertisingConfiguration/SearchForUniqueAdvertisements')
export const classificationList = getMany('sys/category/loadTreeRoot')
export { amachineryList as queryAgriculturalMaterialListApp } from './order'
