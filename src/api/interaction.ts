import type { Amount } from '@/domain/money'
import type { AskedItem, PickedOrder } from '@/domain/chat'
import type { ItemKind, WorkerJob } from '@/domain/details'
import type { DictionaryItem } from '@/domain/dictionary'
import type { LikedReview, ViewKind } from '@/domain/mark'
import type { OrderItem } from '@/domain/orderItem'
import type { RemovedKind } from '@/domain/orderKind'
import type { UserReport } from '@/domain/report'
import type { Review, ReviewCategory, ReviewReply } from '@/domain/review'
import { del, get, getMany, post, repeats } from '@/utils/operation'

/** A review goes by the id of its order. */
interface Liked { correlationType: LikedReview; correlationId: string }

export const addPageView = post<unknown, { id: string; type: ItemKind | ViewKind }>('homePage/addPageView', repeats)
export const collectAdd = post('agrMaterial/agrMaterialCollect/add', repeats)
export const commentsAdd = post<unknown, { correlationId: string; correlationType: 1; commentContent: string }>('sys/commentManagement/add')
export const deleteLikeRecordByUserId = post<unknown, Liked>('sys/likesRecord/deleteLikeRecordByUserId', repeats)
export const dictCode = get<{ report_reason?: DictionaryItem[] }>('report/userReporting/dictionaryValues')
export const dictCodeAdd = post<unknown, UserReport>('report/userReporting/add')
export const findOneJob = getMany<WorkerJob, { workerNumber: string; ids?: string | string[] }>('nmhzfarmwork/zidiFarmWork/getFindAgriculturalWorkList')
export const getList = getMany<ReviewReply, { correlationId: string; pageSize: number; pageNo: number }>('sys/commentManagement/getList')
export const getOrderForGoods = getMany<OrderItem, { state: number; queryType: ''; pageSize: number; pageNo: number }>('sys/orderForGoods/getOrderForGoods')
export const getReviewsCatego = getMany<ReviewCategory, { machineryId: string }>('agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized')
export const getReviewsCategorized = getMany<ReviewCategory, { productId: string }>('agricultural_material_order/agriculturalMaterialOrder/getReviewsCategorized')
/** Postage in yuan, or the text "false" where nothing is sent to. */
export const getShippingFee = get<number | string, {
  templateId: string
  orderQuantity: number
  orderWeight: ''
  /** what one piece costs */
  amount: Amount
  address?: string
}>('sys/expressTemplate/getShippingFee')
export const getSign = get<string, { nonce: string; type: 'SIGN' | 'NONCE' }>('hierarchicalsystem/Tencent/getSign')
export const orderRemover = del<unknown, { id: string; type: RemovedKind }>('sys/orderForGoods/remover')
/** `type` 1 supplies, 2 a machine */
export const productDetails = get<AskedItem, { type: string; ProductId: string }>('sys/userOrder/productDetails')
/** The orders between the person and somebody else; `condition` is a part of a name or of an order number. */
export const queryOrders = post<{ machineryOrder?: PickedOrder[] }, { merchantId: string; condition?: string }>('sys/userOrder/queryOrders', repeats)
export const queryReviewList = getMany<Review, { productId: string; type: number | string; recordNo: number; userId: string }>('agricultural_material_order/agriculturalMaterialOrder/queryReviewList')
export const removeByUserId = post('agrMaterial/agrMaterialCollect/removeByUserId', repeats)
export const upAdd = post<unknown, Liked>('sys/likesRecord/add', repeats)
