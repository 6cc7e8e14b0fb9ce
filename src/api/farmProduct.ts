import type { PriceProvince, ProducePrice } from '@/domain/producePrice'
import { get, getMany } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

export const agriculturalProductsList = get<PageResult<ProducePrice>>('agricultural_products/agriculturalProducts/list')
export const cityLevelCities = getMany<PriceProvince>('sys/areaCode/provincialMunicipalLevel')

// The app server answers these too; no page calls them
export const indexAgriculturalProductsList = get('agricultural_products/agriculturalProducts/queryRecentlyData')
