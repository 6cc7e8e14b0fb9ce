/*
 * The request for advertisements, and two requests of `./order` under other names.
 */
import { get } from '@/utils/operation'

export const advertisementban = get('system/homepageAdvertisingConfiguration/SearchForUniqueAdvertisements')
export { amachineryList as queryAgriculturalMaterialListApp, ficationListnew as classificationList } from './order'
