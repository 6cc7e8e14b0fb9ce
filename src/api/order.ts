import { del, get, getMany, post, postMany, postText, repeats } from '@/utils/operation'

export const AfterSalesDirectRefund = postText('nongBankPay/AfterSalesDirectRefund')
export const MachinerySnapshot = get('agriculturalmachineryinformation/agriculturalMachinerySnapshot/queryByOrderId')
export const MaterialOrderList = getMany('agricultural_material_order/agriculturalMaterialOrder/queryMyAgriculturalMaterialOrderList')
export const ReportingList = getMany('logistics/logisticsReporting/list')
export const afterMachineAdd = post('agriculturalmachineryinformation/afterMachine/add')
/** Returns the id of the new case. */
export const afterSalesOrders = post('aftersalesorder/afterSalesOrders/addAfterSalesApp')
export const afterSalesOrderscancel = del('aftersalesorder/afterSalesOrders/cancel')
export const afterSalesOrdersedit = post('aftersalesorder/afterSalesOrders/edit')
export const agrStoreAdd = post('agrStore/agrStoreVisitor/add', repeats)
/** Products that match a filter, not machines. */
export const amachineryList = postMany('agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp')
/** Returns the result, or the id of the new case. */
export const appAlipayRefund = postText('sys/alipay/appRefund')
/** Clears the user's recent searches. */
export const deleteByUserId = del('searchterm/searchRecord/deleteByUserId')
export const editOrder = post('agriculturalmachineryorders/agriculturalMachineryOrders/edit')
/** Changes an after-sales case, for example its rating. */
export const evaluationEdit = afterSalesOrdersedit
export const exchangeReason = getMany('aftersalesorder/afterSalesOrders/exchangeReason')
export const ficationListnew = getMany('sys/category/loadTreeRoot')
/** Returns JSON for `parcelSteps`; `comCode` is the name of the courier. */
export const findOrder = get('merchant/kuaidi100/findOrder')
export const getDefaultAddress = get('receiving_address/receivingAddress/getDefaultAddress')
export const getEnterpriseById = get('enterpriseinformation/enterpriseInformation/getEnterpriseById')
export const getStoreRecommend = get('agricultural_material_information/agriculturalMaterialInformation/getStoreRecommend')
export const informationDetail = post('agricultural_material_information/agriculturalMaterialInformation/getAgriculturalMaterialInformationById', repeats)
/** Returns the address of a position. */
export const lngAndLatChineseAdr = get('irrigation/toChineseAddress/lngAndLatChineseAdr')
export const logisticsAdd = post('logistics/logisticsReporting/add')
export const logisticsList = getMany('logistics/sysLogisticsServices/list')
export const orderAdd = post('agricultural_material_order/agriculturalMaterialOrder/addAgriculturalMaterialOrder')
/** Withdraws an after-sales case. Returns the state that the app then has to set on the order. */
export const orderDelete = del('aftersalesorder/afterSalesOrders/delete')
export const orderEdit = post('agricultural_material_order/agriculturalMaterialOrder/edit')
export const productOrdersListNew = getMany('aftersalesorder/afterSalesOrders/productOrdersListNew')
export const queryAgrMachineryOrderDetaiAppById = getMany('agriculturalmachineryorders/agriculturalMachineryOrders/queryAgrMachineryOrderDetaiAppById')
export const queryById = get('agricultural_material_order/agriculturalMaterialOrder/queryById')
export const queryByOrderId = get('agriculturalmaterial/agriculturalMaterialSnapshot/queryByOrderId')
export const queryIrrigatorDetail = get('irrigation/irrigationEquipmentInformation/queryIrrigatorDetail')
export const queryOrderInfoById = get('agricultural_material_order/agriculturalMaterialOrder/queryOrderInfoById')
export const queryRecommendByType = getMany('agricultural_material_order/agriculturalMaterialOrder/queryRecommendByType')
export const queryServiceOrderInfo = get('aftersalesorder/afterSalesOrders/queryServiceOrderInfo')
export const queryWeatherOfTheDay = get('homePage/queryWeatherOfTheDay')
/** Follows a shop or a person. */
export const storeAdd = post('sys/storeWatchSheet/add', repeats)
/** From now on this phone gets the user's push notifications. */
export const sysJpushManagementremoveToAdd = post('sysJpush/sysJpushManagement/removeToAdd', repeats)
export const unFollow = post('sys/storeWatchSheet/Unfollow', repeats)
