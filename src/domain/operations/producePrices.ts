/*
 * Types the paged produce price list and the provinces to choose from.
 */
import type { PriceProvince, ProducePrice } from '../producePrice'

declare module '../operation' {
  interface Operations {
    'GET agricultural_products/agriculturalProducts/list': {
      /**
       * Province and city are both required, so a search by province alone still has to pass
       * areaCity.
       */
      takes: { releaseDate: string; productsState: number; areaProvince: string; areaCity: string } & PageAsked
      answers: PageResult<ProducePrice>
    }
    'GET sys/areaCode/provincialMunicipalLevel': { answers: PriceProvince[] }
  }
}
