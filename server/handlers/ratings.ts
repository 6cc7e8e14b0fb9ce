import { RatedKind } from '../../src/domain/orderKind'
import { cutText } from '../reading/cutText'
import { on, onPublic, refuse } from '../core/on'
import { rateWork } from '../rules/enrolments'
import { rateHire } from '../rules/hireOrders'
import { categoriesOf, ratingsOf } from '../rules/ratings'
import { rateSupplyOrder } from '../rules/supplyOrders'

on('POST orderComment/add', ({ data, user, db }) => {
  const { orderId, describeScore, images } = data
  const stars = Number(describeScore)
  const evaluationContent = cutText(String(data.commentContent ?? ''), 300) || refuse('请写下您的评价')
  const rating = { stars, evaluationContent, images }
  switch (data.orderType) {
    case RatedKind.supply: return rateSupplyOrder(db, user, orderId, rating)
    case RatedKind.work: {
      const order = db.enrolments.find(one => one.id === orderId && one.workerNumber === user.id) ?? refuse('没有找到这个订单')
      return rateWork(order, 'Live', stars, evaluationContent, images)
    }
    case RatedKind.hire: return rateHire(db, user, orderId, rating)
    default: refuse('没有找到这个订单')
  }
})

const supplies = 'agricultural_material_order/agriculturalMaterialOrder'
onPublic(`GET ${supplies}/getReviewsCategorized`, ({ data, db }) => categoriesOf(db, data.productId))
onPublic(`GET ${supplies}/queryReviewList`, ({ data, user, db }) => ratingsOf(db, data.productId ?? '', data, user))

onPublic('GET agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized', ({ data, db }) => categoriesOf(db, data.machineryId))
onPublic('GET agriculturalmachineryorders/agriculturalMachineryOrders/queryEvaluateInfo', ({ data, user, db }) => ratingsOf(db, data.machineId ?? '', data, user))
