import type { Amount } from '@/domain/money'
import type { AskedItem, PickedOrder } from '@/domain/chat'
import type { ItemKind, WorkerJob } from '@/domain/details'
import type { DictionaryItem } from '@/domain/dictionary'
import type { LikedRating, ViewKind } from '@/domain/mark'
import type { OrderItem } from '@/domain/orderItem'
import type { RemovedKind } from '@/domain/orderKind'
import type { UserReport } from '@/domain/report'
import type { Rating, RatingCategory, RatingReply } from '@/domain/rating'
import { del, get, getMany, loginOptional, post, repeats } from '@/utils/operation'

/** Ratings are identified by the id of their order. */
interface Liked { correlationType: LikedRating; correlationId: string }

export const addPageView = post<unknown, { id: string; type: ItemKind | ViewKind }>('homePage/addPageView', loginOptional)
export const collectAdd = post('agrMaterial/agrMaterialCollect/add', repeats)
export const commentsAdd = post<unknown, { correlationId: string; correlationType: 1; commentContent: string }>('sys/commentManagement/add')
export const deleteLikeRecordByUserId = post<unknown, Liked>('sys/likesRecord/deleteLikeRecordByUserId', repeats)
export const dictCode = get<{ report_reason?: DictionaryItem[] }>('report/userReporting/dictionaryValues')
export const dictCodeAdd = post<unknown, UserReport>('report/userReporting/add')
export const findOneJob = getMany<WorkerJob, { workerNumber: string; ids?: string | string[] }>('nmhzfarmwork/zidiFarmWork/getFindAgriculturalWorkList')
export const getList = getMany<RatingReply, { correlationId: string; pageSize: number; pageNo: number }>('sys/commentManagement/getList')
export const getOrderForGoods = getMany<OrderItem, { state: number; queryType: ''; pageSize: number; pageNo: number }>('sys/orderForGoods/getOrderForGoods')
export const getReviewsCatego = getMany<RatingCategory, { machineryId: string }>('agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized')
export const getReviewsCategorized = getMany<RatingCategory, { productId: string }>('agricultural_material_order/agriculturalMaterialOrder/getReviewsCategorized')
/** Returns the postage in yuan, or the text "false" if the shop doesn't deliver there. */
export const getShippingFee = get<number | string, {
  templateId: string
  orderQuantity: number
  orderWeight: ''
  /** price of one piece */
  amount: Amount
  address?: string
}>('sys/expressTemplate/getShippingFee')
export const getSign = get<string, { nonce: string; type: 'SIGN' | 'NONCE' }>('hierarchicalsystem/Tencent/getSign')
export const orderRemover = del<unknown, { id: string; type: RemovedKind }>('sys/orderForGoods/remover')
/** `type` 1: product, 2: machine */
export const productDetails = get<AskedItem, { type: string; ProductId: string }>('sys/userOrder/productDetails')
/** Orders between the current user and another one; `condition` is a part of a name or order number. */
export const queryOrders = post<{ machineryOrder?: PickedOrder[] }, { merchantId: string; condition?: string }>('sys/userOrder/queryOrders', repeats)
export const queryReviewList = getMany<Rating, { productId: string; type: number | string; recordNo: number; userId: string }>('agricultural_material_order/agriculturalMaterialOrder/queryReviewList')
export const removeByUserId = post('agrMaterial/agrMaterialCollect/removeByUserId', repeats)
export const upAdd = post<unknown, Liked>('sys/likesRecord/add', repeats)
