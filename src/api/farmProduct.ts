import { get } from '@/utils/operation'

export const agriculturalProductsList = get('agricultural_products/agriculturalProducts/list')
export const cityLevelCities = get('sys/areaCode/provincialMunicipalLevel')
export const indexAgriculturalProductsList = get('agricultural_products/agriculturalProducts/queryRecentlyData')
