import type { WorkerJob } from '@/domain/details'
import type { DictionaryItem } from '@/domain/dictionary'
import type { UserReport } from '@/domain/report'
import { del, get, getMany, post } from '@/utils/operation'

export const addPageView = post('homePage/addPageView')
export const collectAdd = post('agrMaterial/agrMaterialCollect/add')
export const commentsAdd = post('sys/commentManagement/add')
export const deleteLikeRecordByUserId = post('sys/likesRecord/deleteLikeRecordByUserId')
export const dictCode = get<{ report_reason?: DictionaryItem[] }>('report/userReporting/dictionaryValues')
export const dictCodeAdd = post<unknown, UserReport>('report/userReporting/add')
export const findOneJob = getMany<WorkerJob, { workerNumber: string; ids?: string | string[] }>('nmhzfarmwork/zidiFarmWork/getFindAgriculturalWorkList')
export const getList = get('sys/commentManagement/getList')
export const getOrderForGoods = get('sys/orderForGoods/getOrderForGoods')
export const getReviewsCatego = get('agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized')
export const getReviewsCategorized = get('agricultural_material_order/agriculturalMaterialOrder/getReviewsCategorized')
/** Postage in yuan, or the text "false" where nothing is sent to. */
export const getShippingFee = get<number | string, {
  templateId: string
  orderQuantity: number
  orderWeight: ''
  /** what one piece costs */
  amount: number
  address?: string
}>('sys/expressTemplate/getShippingFee')
export const getSign = get<string, { nonce: string; type: 'SIGN' | 'NONCE' }>('hierarchicalsystem/Tencent/getSign')
export const orderRemover = del('sys/orderForGoods/remover')
export const productDetails = get('sys/userOrder/productDetails')
export const queryOrders = post('sys/userOrder/queryOrders')
export const queryReviewList = get('agricultural_material_order/agriculturalMaterialOrder/queryReviewList')
export const removeByUserId = post('agrMaterial/agrMaterialCollect/removeByUserId')
export const upAdd = post('sys/likesRecord/add')

// No page calls these
export const findOneHelp = get('nmhzfarmwork/zidiFarmWork/getZidiOrderForGoodsList')
