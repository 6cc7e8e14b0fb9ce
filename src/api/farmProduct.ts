import type { PriceProvince, ProducePrice } from '@/domain/producePrice'
import { get, getMany } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

export const agriculturalProductsList = get<PageResult<ProducePrice>>('agricultural_products/agriculturalProducts/list')
export const cityLevelCities = getMany<PriceProvince>('sys/areaCode/provincialMunicipalLevel')
