import type { CategoryNode } from '@/domain/dictionary'
import type { SupplyItem } from '@/domain/feedItem'
import { get, getMany, postMany } from '@/utils/operation'

/** What the produce home page recommends today: a slogan and the stored paths of four pictures. */
export interface DailyPick {
  slogan: string
  leftOne: string
  leftTwo: string
  lowerRight: string
  upperRight: string
}

export const advertisementban = get<DailyPick>('system/homepageAdvertisingConfiguration/SearchForUniqueAdvertisements')
export const classificationList = getMany<CategoryNode, { pcode: string; async: 'true' }>('sys/category/loadTreeRoot')
export const queryAgriculturalMaterialListApp = postMany<SupplyItem>('agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp')
