import { protocol } from '../core/protocol'

const category = 'id NAME value'
const rating = 'orderId avatar realname realName evaluationTime evaluationContent commentContent images evaluationChartView commentNumber likeNumber mark'

protocol('GET agricultural_material_order/agriculturalMaterialOrder/getReviewsCategorized', { takes: 'productId', answers: category })
protocol('GET agricultural_material_order/agriculturalMaterialOrder/queryReviewList', { takes: 'productId type recordNo userId', answers: rating })
protocol('GET agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized', { takes: 'machineryId', answers: category })
protocol('GET agriculturalmachineryorders/agriculturalMachineryOrders/queryEvaluateInfo', { takes: 'machineId type recordNo userId', answers: rating })

protocol('POST sys/commentManagement/add', { takes: 'correlationId correlationType commentContent' })
protocol('GET sys/commentManagement/getList', { takes: 'correlationId', answers: 'avatar realname createTime commentContent' })

protocol('POST orderComment/add', { takes: 'commentContent describeScore serviceScore flowScore images orderId orderType' })
protocol('GET informationcomments/informationComments/queryCommentInfoListByUserId', {
  takes: 'createBy commentType',
  answers: `CommentList type id orderId title workTitle chineseAddress workplacePhoto workPhoto materialId newsId informationName
    commentContent commentPicture evaluationTime`,
})
