/*
 * Types the lookup of a promotion, its products and the daily pick.
 */
import type { SupplyCard } from '../feedItem'
import type { DailyPick } from '../home'

declare module '../operation' {
  interface Operations {
    'GET promotion/promotionalActivity/getPromotionalProductsByActivityId': {
      takes: { id: string }
      /**
       * Pick narrows a product to four SupplyCard fields, so a component that expects a whole
       * SupplyCard cannot take these rows directly.
       */
      answers: Pick<SupplyCard, 'materialId' | 'agriculturalMaterialsPhoto' | 'agriculturalMaterialPrice' | 'originalPrice'>[]
    }
    'GET promotion/promotionalActivity/queryById': { takes: { id: string } }
    'GET system/homepageAdvertisingConfiguration/SearchForUniqueAdvertisements': { answers: DailyPick }
  }
}
