import { onPublic } from '../core/on'
import { categoriesOf, reviewsOf } from '../rules/reviews'

const supplies = 'agricultural_material_order/agriculturalMaterialOrder'
onPublic(`GET ${supplies}/getReviewsCategorized`, ({ data, db }) => categoriesOf(db, data.productId))
onPublic(`GET ${supplies}/queryReviewList`, ({ data, user, db }) => reviewsOf(db, data.productId, data, user))

onPublic('GET agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized', ({ data, db }) => categoriesOf(db, data.machineryId))
onPublic('GET agriculturalmachineryorders/agriculturalMachineryOrders/queryEvaluateInfo', ({ data, user, db }) => reviewsOf(db, data.machineId, data, user))
