import type { CategoryNode } from '@/domain/dictionary'
import { get, getMany } from '@/utils/operation'

/** Today's recommendation on the produce page: a slogan and the stored paths of four pictures. */
export interface DailyPick {
  slogan: string
  leftOne: string
  leftTwo: string
  lowerRight: string
  upperRight: string
}

export const advertisementban = get<DailyPick>('system/homepageAdvertisingConfiguration/SearchForUniqueAdvertisements')
export const classificationList = getMany<CategoryNode, { pcode: string; async: 'true' }>('sys/category/loadTreeRoot')
export { amachineryList as queryAgriculturalMaterialListApp } from './order'
