import { onlyByTap, repeats } from '@/utils/operation'
import { myRequest } from '@/utils/request'

/* Operations of the app server that no page calls, by their module in `api`. What they take and answer is not described. */

const operation = (method: 'GET' | 'POST' | 'delete') => (url: string, options?: { repeats: boolean }) => (data?: object) => myRequest({ url, method, data, ...options })
const get = operation('GET')
const post = operation('POST')
const del = operation('delete')

export const accountSecurity = {
  VerificationCodeComparison: get('SMS/flyingPigeonSMS/VerificationCodeComparison'),
}

export const chat = {
  checkIsFirstChat: get('livechat/chatUserLink/checkIsFirstChat'),
}

export const chatBot = {
  createIndex: get('chatBot/createIndex'),
  queryIndex: get('chatBot/query/keyword'),
}

export const enterprise = {
  hierarchical: get('hierarchicalsystem/hierarchicalSystem/queryGradeByCount'),
}

export const farmProduct = {
  indexAgriculturalProductsList: get('agricultural_products/agriculturalProducts/queryRecentlyData'),
}

export const farmWork = {
  InformationAdd: post('publisherinformation/publisherInformation/add'),
  appraise: get('sysusercomment/sysUserComment/commentPublisherList'),
  editBatch: post('nmhzorderevaluation/zidiOrderEvaluation/editBatch'),
  indentWorkAdd: post('agriculturalassistanceindent/agriculturalAssistanceIndent/add'),
  list: get('agriculturalassistancework/agriculturalAssistanceWork/list'),
  peopleEdit: post('nmhzfarmpeople/zidiFarmPeople/edit'),
  peopleOrder: get('nmhzfarmwork/zidiFarmWork/queryById'),
  queryWorkerInfo: get('nmhzorderevaluation/zidiOrderEvaluation/queryWorkerInfo'),
  sysUserComment: get('agriculturalassistancework/agriculturalAssistanceWork/sys_user_comment'),
  upload: post('sys/common/upload'),
}

export const farmingBusy = {
  queryFarmPeopleListApp: post('nmhzfarmpeople/zidiFarmPeople/queryFarmPeopleListApp', repeats),
}

export const homeSearch = {
  loadTreeChildren: get('sys/category/loadTreeChildren'),
  queryAgriculturalMaterialListApp: post('agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp', repeats),
  queryNewProduct: get('homePage/queryRecNewProductAndVicinity'),
  searchPromptWords: get('homePage/searchPromptWords'),
}

export const interaction = {
  findOneHelp: get('nmhzfarmwork/zidiFarmWork/getZidiOrderForGoodsList'),
}

export const login = {
  login: post('login'),
  oneClickGraying: get('sys/common/oneClickGraying'),
  Verificationcode: post('sys/VerificationCode'),
  /** The picture code for a key. */
  randomImage: (key: string) => get(`sys/randomImage/${key}`)(),
}

export const machinery = {
  deleteOrder: del('agriculturalmachineryorders/agriculturalMachineryOrders/delete'),
  getReviewsCategorized: get('agriculturalmachineryinformation/agriculturalMachineryInformation/getReviewsCategorized'),
  queryByCode: get('agriculturalmachineryinformation/agriculturalMachineryInformation/queryByCode'),
  selectEntryStatus: get('merchant/user/selectEntryStatus'),
}

export const merchantSupply = {
  deleteSpecifications: del('agricultural_material_specifications/agriculturalMaterialSpecifications/delete'),
  selectByUserId: get('merchant/expressTemplate/getTemplateIntroduction'),
  updateBatchById: post('agricultural_material_specifications/agriculturalMaterialSpecifications/updateBatchById'),
}

export const news = {
  add: post('newsinformationfollow/newsInformationFollow/add', repeats),
  chatBotReading: get('chatBot/reading'),
  getFollow: del('newsinformationfollow/newsInformationFollow/CancelFollowing', repeats),
  getFollowStatus: get('newsinformationfollow/newsInformationFollow/getFollowStatus'),
  getList: get('varietydetail/varietyDetail/getList'),
  getStatus: post('newsinformationfollow/newsInformationFollow/add', repeats),
  particulars: get('varietydetail/varietyDetail/queryById'),
  queryFollowData: get('news_information/newsInformation/queryFollowData'),
  related: get('news_information/newsInformation/queryRelatedRecommend'),
  varietyList: get('varietydetail/varietyDetail/list'),
  varietyList1: get('knowledgeBase/animalHusbandryVarieties/list'),
  varietyList2: get('knowledgeBase/soilFertilizerStorage/list'),
}

export const order = {
  afterMachineCancle: get('agriculturalmachineryinformation/afterMachine/cancel', onlyByTap),
  ficationList: get('sys/category/classificationList'),
  getConfirmOrder: get('agricultural_material_information/agriculturalMaterialInformation/getConfirmOrder'),
  goodsQueryById: get('agricultural_material_information/agriculturalMaterialInformation/queryById'),
  pickupCreateQRCode: post('agricultural_material_order/agriculturalMaterialOrder/pickupCreateQRCode'),
  productOrdersList: get('aftersalesorder/afterSalesOrders/productOrdersList'),
  queryAgrMachineryOrderListAppByUserId: get('agriculturalmachineryorders/agriculturalMachineryOrders/queryAgrMachineryOrderListAppByUserId'),
  queryMoreRecommend: get('agricultural_material_order/agriculturalMaterialOrder/queryMoreRecommend'),
}

export const payment = {
  SendMobileMessageForSubMer: get('payMerchantManagement/payMerchantManagement/SendMobileMessageForSubMer'),
  VerificationCodeComparison: post('sms/BaiduSMS/VerificationCodeComparison'),
  getNongBankJSAPI: post('nongBankPay/getNongBankJSAPI'),
  isCorrectCode: get('payMerchantManagement/payMerchantManagement/isCorrectCode'),
  managementList: get('payMerchantManagement/payMerchantManagement/list'),
  merchantCertificateSubBank: post('payMerchantManagement/payMerchantManagement/merchantCertificateSubBank'),
  merchantOutPaymentRequest: post('nongBankPay/merchantOutPaymentRequest'),
  merchantQueryTrnxRecords: get('nongBankPay/merchantQueryTrnxRecords'),
  payMerchantEdit: post('payMerchantManagement/payMerchantManagement/edit'),
  payStatmentAccountqueryUserBillInfo: get('paystatmentaccount/payStatmentAccountqueryUserBillInfo'),
  queryIsEnter: get('payMerchantManagement/payMerchantManagement/queryIsEnter'),
  querySubMerTransDetail: get('nongBankPay/querySubMerTransDetail'),
  refundOrderAdd: post('unifyRefundOrder/add'),
  sendMessage: post('sms/BaiduSMS/sendMessage'),
  unifySingleOrderQuery: get('nongBankPay/unifySingleOrderQuery'),
}

export const user = {
  getIpAddres22s: get('agriculturalmachineryinformation/afterMachine/getIpAddres22s'),
  marketList: get('marketingsubsidy/sysCouponInformation/list'),
  pushRecordsadd: post('sys/pushRecords/add', repeats),
  sysUserIdentity: get('SysUserIdentity/sysUserIdentity/list'),
}

export const virtualNumber = {
  createVirtualNumber: get('yxlkVirtual/VirtualNumberUtil/createVirtualNumber'),
}

export const waterCard = {
  equipmentUsageRecordlist: get('irrigation/equipmentUsageRecord/list'),
}
