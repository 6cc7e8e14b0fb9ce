import type { Amount } from '@/domain/money'
import type { AfterSalesCase, CaseForm, WorkCaseForm } from '@/domain/afterSales'
import type { ReceivingAddress } from '@/domain/address'
import type { BoughtSupply, MachineDetail, SupplyDetail, SupplySnapshot } from '@/domain/details'
import type { CategoryNode, DictionaryEntry } from '@/domain/dictionary'
import type { SupplyItem } from '@/domain/feedItem'
import type { DayWeather } from '@/domain/home'
import type { OwnerHire } from '@/domain/hireOrder'
import type { IrrigationDevice } from '@/domain/irrigationDevice'
import type { FollowKind, FootprintKind } from '@/domain/mark'
import type { ShopReply, Showcase } from '@/domain/shop'
import type { CreatedOrders, SupplyOrder, SupplyOrderBody, SupplyOrderReply, SupplyOrderState } from '@/domain/supplyOrder'
import { del, get, getMany, post, postMany, postText, repeats } from '@/utils/operation'

/** Lists of follows contain only the id of the follow itself. */
type Follow = { concernType: FollowKind; createBy: string; concernId?: string } | { id: string }
type CaseChange = { id: string } & Partial<Record<'afterSalesStatus' | 'returnTrackingNumber' | 'cargoSituation' | 'deliveryNoteNumber' | 'uDelete' | 'afterEvaluationScore' | 'afterEvaluationStatus'
  | 'afterSalesType' | 'exchangeInstructions' | 'exchangePicture', string | number>>

export const AfterSalesDirectRefund = postText<CaseForm>('nongBankPay/AfterSalesDirectRefund')
export const MachinerySnapshot = get<MachineDetail, { orderId: string }>('agriculturalmachineryinformation/agriculturalMachinerySnapshot/queryByOrderId')
export const MaterialOrderList = getMany<BoughtSupply, { userId: string; ids?: string | string[] }>('agricultural_material_order/agriculturalMaterialOrder/queryMyAgriculturalMaterialOrderList')
export const ReportingList = getMany<{ reportingType_dictText: string; dateTime: string }, { createBy: string; pageSize: number; pageNo: number }>('logistics/logisticsReporting/list')
export const afterMachineAdd = post<unknown, WorkCaseForm>('agriculturalmachineryinformation/afterMachine/add')
/** Returns the id of the new case. */
export const afterSalesOrders = post<string, CaseForm>('aftersalesorder/afterSalesOrders/addAfterSalesApp')
export const afterSalesOrderscancel = del<unknown, { id: string }>('aftersalesorder/afterSalesOrders/cancel')
export const afterSalesOrdersedit = post<unknown, CaseChange>('aftersalesorder/afterSalesOrders/edit')
export const agrStoreAdd = post('agrStore/agrStoreVisitor/add', repeats)
export const amachineryList = postMany<SupplyItem>('agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp')
/** Returns the result, or the id of the new case. */
export const appAlipayRefund = postText<CaseForm | { refundAmount: Amount; outTradeNo: string; refundReason: string; exchangeReason: string; agriculturalMaterialOrder: string }>('sys/alipay/appRefund')
export const deleteByUserId = del('searchterm/searchRecord/deleteByUserId')
export const editOrder = post('agriculturalmachineryorders/agriculturalMachineryOrders/edit')
export const evaluationEdit = afterSalesOrdersedit
export const exchangeReason = getMany<DictionaryEntry>('aftersalesorder/afterSalesOrders/exchangeReason')
export const ficationListnew = getMany<CategoryNode, { pcode: string; async: true }>('sys/category/loadTreeRoot')
/** Returns JSON for `parcelSteps`; `comCode` is the name of the courier. */
export const findOrder = get<string, { orderId?: string; comCode?: string }>('merchant/kuaidi100/findOrder')
export const getDefaultAddress = get<ReceivingAddress | undefined, { defaultAddress: 1; createBy: string }>('receiving_address/receivingAddress/getDefaultAddress')
export const getEnterpriseById = get<ShopReply, { id: string; userId: string }>('enterpriseinformation/enterpriseInformation/getEnterpriseById')
export const getStoreRecommend = get<Showcase, { affiliatedCompany: string; pageSize: number; pageNo: number }>('agricultural_material_information/agriculturalMaterialInformation/getStoreRecommend')
export const informationDetail = post<SupplyDetail, { associationNumber: string; browseType?: FootprintKind; createBy?: string }>('agricultural_material_information/agriculturalMaterialInformation/getAgriculturalMaterialInformationById', repeats)
/** Returns the address of a position. */
export const lngAndLatChineseAdr = get<string, { lng: number | string; lat: number | string }>('irrigation/toChineseAddress/lngAndLatChineseAdr')
export const logisticsAdd = post<unknown, { reportingType: string }>('logistics/logisticsReporting/add')
export const logisticsList = getMany<{ problemName: string; problemAnswer: string }>('logistics/sysLogisticsServices/list')
export const orderAdd = post<CreatedOrders, SupplyOrderBody[]>('agricultural_material_order/agriculturalMaterialOrder/addAgriculturalMaterialOrder')
export const orderDelete = del<unknown, { id: string }>('aftersalesorder/afterSalesOrders/delete')
export const orderEdit = post<unknown, { id: string; agriculturalOrderStatus: SupplyOrderState } & Record<string, unknown>>('agricultural_material_order/agriculturalMaterialOrder/edit')
export const productOrdersListNew = getMany<AfterSalesCase>('aftersalesorder/afterSalesOrders/productOrdersListNew')
export const queryAgrMachineryOrderDetaiAppById = getMany<OwnerHire, { orderId: string }>('agriculturalmachineryorders/agriculturalMachineryOrders/queryAgrMachineryOrderDetaiAppById')
export const queryById = get<SupplyOrder, { id: string }>('agricultural_material_order/agriculturalMaterialOrder/queryById')
export const queryByOrderId = get<SupplySnapshot, { orderId: string }>('agriculturalmaterial/agriculturalMaterialSnapshot/queryByOrderId')
export const queryIrrigatorDetail = get<IrrigationDevice, { id: string }>('irrigation/irrigationEquipmentInformation/queryIrrigatorDetail')
export const queryOrderInfoById = get<SupplyOrderReply, { orderId: string; createBy: string }>('agricultural_material_order/agriculturalMaterialOrder/queryOrderInfoById')
export const queryRecommendByType = getMany<SupplyItem, { agriculturalMaterialType?: string; id?: string; pageNo: number; pageSize: number }>('agricultural_material_order/agriculturalMaterialOrder/queryRecommendByType')
export const queryServiceOrderInfo = get<AfterSalesCase, { createBy: string; afterId: string; orderType: string }>('aftersalesorder/afterSalesOrders/queryServiceOrderInfo')
export const queryWeatherOfTheDay = get<DayWeather, { cityName: string }>('homePage/queryWeatherOfTheDay')
export const storeAdd = post<unknown, Follow>('sys/storeWatchSheet/add', repeats)
export const sysJpushManagementremoveToAdd = post('sysJpush/sysJpushManagement/removeToAdd', repeats)
export const unFollow = post<unknown, Follow>('sys/storeWatchSheet/Unfollow', repeats)
