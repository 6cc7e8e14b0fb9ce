import { onOpen } from '../core/on'
import { categoriesOf, reviewsOf } from '../rules/reviews'

const supplies = 'agricultural_material_order/agriculturalMaterialOrder'
onOpen(`GET ${supplies}/getReviewsCategorized`, ({ data, db }) => categoriesOf(db, data.productId))
onOpen(`GET ${supplies}/queryReviewList`, ({ data, user, db }) => reviewsOf(db, data.productId, data, user))

onOpen('GET agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized', ({ data, db }) => categoriesOf(db, data.machineryId))
onOpen('GET agriculturalmachineryorders/agriculturalMachineryOrders/queryEvaluateInfo', ({ data, user, db }) => reviewsOf(db, data.machineId, data, user))
