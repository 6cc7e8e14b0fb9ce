import { onPublic, refuse } from '../core/on'
import type { Database } from '../core/database'
import { findSupplies } from '../rules/supplies'

const promotionOf = (db: Database, id: unknown) => db.promotions.find(one => one.id === id) ?? refuse('活动已结束')

onPublic('GET promotion/promotionalActivity/queryById', ({ data, db }) => promotionOf(db, data.id))

onPublic('GET promotion/promotionalActivity/getPromotionalProductsByActivityId', ({ data, db }) =>
  findSupplies(db, { ids: promotionOf(db, data.id).goods }))

/** The banner of the produce shop. */
onPublic('GET system/homepageAdvertisingConfiguration/SearchForUniqueAdvertisements', () => ({
  slogan: '早上现摘，当天发货',
  leftOne: '/produce/apple.svg',
  leftTwo: '/produce/tomato.svg',
  lowerRight: '/places/greenhouse.svg',
  upperRight: '/places/orchard.svg',
}))
