import { del, get, getMany, loginOptional, post, repeats } from '@/utils/operation'

export const addPageView = post('homePage/addPageView', loginOptional)
export const collectAdd = post('agrMaterial/agrMaterialCollect/add', repeats)
/** Replies to a rating. */
export const commentsAdd = post('sys/commentManagement/add')
export const deleteLikeRecordByUserId = post('sys/likesRecord/deleteLikeRecordByUserId', repeats)
/** The reasons to choose from in a report. */
export const dictCode = get('report/userReporting/dictionaryValues')
/** Reports a farm work or a worker. */
export { reportChat as dictCodeAdd } from './chat'
/** The farm works for which the user has signed up or was invited. */
export const findOneJob = getMany('nmhzfarmwork/zidiFarmWork/getFindAgriculturalWorkList')
export const getList = getMany('sys/commentManagement/getList')
export const getOrderForGoods = getMany('sys/orderForGoods/getOrderForGoods')
export const getReviewsCatego = getMany('agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized')
export const getReviewsCategorized = getMany('agricultural_material_order/agriculturalMaterialOrder/getReviewsCategorized')
/** Returns the postage in yuan, or the text "false" if the shop doesn't deliver there. */
export const getShippingFee = get('sys/expressTemplate/getShippingFee')
export const getSign = get('hierarchicalsystem/Tencent/getSign')
export const orderRemover = del('sys/orderForGoods/remover')
/** `type` 1: product, 2: machine */
export const productDetails = get('sys/userOrder/productDetails')
/** Orders between the current user and another one; `condition` is a part of a name or order number. */
export const queryOrders = post('sys/userOrder/queryOrders', repeats)
export const queryReviewList = getMany('agricultural_material_order/agriculturalMaterialOrder/queryReviewList')
/** Removes a product from the user's favourites. */
export const removeByUserId = post('agrMaterial/agrMaterialCollect/removeByUserId', repeats)
/** Likes a rating. */
export const upAdd = post('sys/likesRecord/add', repeats)
