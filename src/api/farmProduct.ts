/*
 * Reads the farm products and the provinces and cities.
 */
import { get, getMany } from '@/utils/operation'

export const agriculturalProductsList = get('agricultural_products/agriculturalProducts/list')
export const cityLevelCities = getMany('sys/areaCode/provincialMunicipalLevel')
