import { protocol } from '../core/protocol'

protocol('GET promotion/promotionalActivity/queryById', { takes: 'id' })
protocol('GET promotion/promotionalActivity/getPromotionalProductsByActivityId', {
  takes: 'id', answers: 'materialId agriculturalMaterialsPhoto agriculturalMaterialPrice originalPrice',
})
protocol('GET system/homepageAdvertisingConfiguration/SearchForUniqueAdvertisements', { answers: 'slogan leftOne leftTwo lowerRight upperRight' })
