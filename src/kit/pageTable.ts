import type { Bill } from '@/domain/bill'
import type { ChatQuery } from '@/domain/chat'
import type { OutsideProfile } from '@/domain/login'
import type { ParcelQuery } from '@/domain/parcel'
import type { PlotQuery } from '@/domain/plot'
import type { Handover } from './address'

export interface PageSettings {
  title?: string
  /** The page draws its own bar with its title. */
  ownBar?: boolean
  /** white instead of light grey */
  whiteBar?: boolean
  /** The bar is transparent and lies over the top of the page. */
  clearBar?: boolean
  /** text of a button at the right end of the bar; see `onBarButton` */
  button?: string
  /** A back press on this page leaves the app. */
  root?: boolean
  tab?: boolean
  noSwipeBack?: boolean
  /** The keyboard moves the page up instead of shrinking it. */
  keyboardPans?: boolean
  noBounce?: boolean
  /** Pulling the page down refreshes it; see `onPullDownRefresh`. */
  pullDown?: boolean
  /** uses the full width of a large screen instead of a phone's width */
  wide?: boolean
  /** distance from the end, in px, at which `onReachBottom` runs; 60 by default */
  reachBottom?: number
}

export const entryPage = 'pages/index/welcome'
export const homePage = 'pages/index/index'
export const loginPage = 'pages/login/login'

type Nothing = Record<string, never>
/** The settings of a page that reads `Query`. Its addresses can also hold `Unread` values, which no page needs any more. */
const page = <Query extends object = Nothing, Unread extends string = never>(settings: PageSettings = {}): PageSettings & { query?: Query; unread?: Unread } => settings

/**
 * All addresses of the app. They are stored on the server and in shared links, so they never change, misspellings included.
 * The file of a page lies at the same path under `src`.
 */
const table = {
  // The app itself
  'components/share-card/share-card': {}, // demo of a share sheet
  'components/uni-title/uni-title': { ownBar: true }, // search bar of the list pages
  'components/sharePopup': {},
  'components/tabBar/tabBar': {},
  'pages/activityWeb/activityWeb': {},
  'pages/agreement/agreement': page<{ id?: string }>({ ownBar: true }),
  'pages/index/welcome': { title: '启动页', root: true, ownBar: true },
  'pages/permissionRequ/permissonReque': { title: '权限通知' },
  'pages/release/release': { title: '发布', clearBar: true }, // choice of what to publish
  'pages/see-all-video/see-all-video': {}, // empty
  'pages/share/share': page<{ infoNo?: string; resourceType?: string }>({ ownBar: true }), // landing page of shared links and posters
  'pages/test/index/index': page<{ appName?: string }>(), // test page for the mini program
  'pages/video/video': page<{ src?: string }>(),
  'pages/webView/webView': page<{ url?: string }>({ title: '青垄禾旗舰店' }), // address of the flagship shop, as a picture

  // Login, account and settings
  'pages/authentication/authentication': page<{ id?: string }>({ title: '企业信息', whiteBar: true }), // public data of an enterprise
  'pages/login/login': { ownBar: true, whiteBar: true },
  'pages/login/enroll/enroll': {}, // old login and registration
  'pages/login/materials/materials': page<{ tel?: string }>({ title: '编辑资料' }),
  'pages/login/replaceTel/replaceTel': { title: '找回账号', whiteBar: true }, // new phone number for users who can't log in
  'pages/login/authentication/authentication': { title: '密码验证', whiteBar: true }, // demo: accepts any password
  'pages/login/setPassword/setPassword': page<{ telValue: string }>({ ownBar: true, whiteBar: true }),
  'pages/login/myitbo/myitbo': {}, // demo of security questions
  'pages/login/customerService/customerService': { title: '客服中心', whiteBar: true },
  'pages/login/retrievePassword/retrievePassword': { title: '找回密码', whiteBar: true },
  'pages/login/passWord/passWord': page<{ telValue: string }>({ title: '修改密码', whiteBar: true }),
  'pages/login/alipay': page<OutsideProfile>({ title: '绑定手机号', whiteBar: true }), // after the first login with Alipay or WeChat
  'pages/secure/secure': { title: '安全防范意识', whiteBar: true },
  'pages/secure/tip/tip': page<{ id?: string }>({ title: '立即举报', whiteBar: true }), // report a farm work or worker
  'pages/setup/setup': { title: '设置', whiteBar: true },
  'pages/setup/aboutQlm/aboutQlm': { title: '关于青垄禾', whiteBar: true },
  'pages/setup/enterpriseCertification/enterpriseCertification': { title: '企业认证', whiteBar: true }, // demo, sends nothing
  'pages/setup/companyInformation/companyInformation': { title: '企业信息', whiteBar: true }, // only links to the demo above
  'pages/setup/helpFeedback/helpFeedback': { title: '帮助与反馈' }, // feedback form; `feedback/feedback` is only a demo
  'pages/setup/account': { title: '账号资料' },
  'pages/setup/helpFeedback/accountSecurity': { title: '账号安全' },
  'pages/setup/helpFeedback/editMobile': page<object, 'phone'>({ title: '更换手机号', whiteBar: true }), // new form to change the phone number
  'pages/setup/helpFeedback/mobile': page<object, 'phone'>({ title: '手机号' }), // shows the phone number
  'pages/setup/helpFeedback/bindCard': { title: '银行卡' },
  'pages/setup/helpFeedback/cancellation': { title: '注销账号' },
  'pages/setup/helpFeedback/addbank': { title: '绑定银行卡' },
  'pages/setup/authentication/authentication': { title: '实名认证' }, // verification of the real name
  'pages/setup/helpFeedback/changePhone/changePhone': {}, // old form to change the phone number
  'pages/setup/helpFeedback/changePassword': { title: '密码', whiteBar: true },
  'pages/setup/helpFeedback/addEncryption': page<{ state?: string }, 'telValue'>(), // security questions
  'pages/setup/alipayPage/alipayPage': { title: '支付宝', whiteBar: true },
  'pages/setup/general': { title: '通用', whiteBar: true },
  'pages/setup/faceRecognition': {}, // test page for the face verification
  'pages/setup/code/code': { title: '邀请码' },
  'pages/setup/helpFeedback/algorithm/algorithm': { title: '算法' },

  // Home, lists, search and places
  'components/screenPopue/screenPopue': {}, // filter form of the search
  'components/secondary/farming': {}, // empty
  'components/secondary/machinery-hor': {}, // card of a machine, full width
  'components/secondary/findPeople': {},
  'components/secondary/findPeopleVertical': {},
  'components/secondary/machinery-ver': {}, // card of a machine, half width
  'components/secondary/production-hor': {}, // card of a product, full width
  'components/secondary/findWork': {},
  'components/secondary/findWorkVertic': {},
  'components/secondary/production-ver': {}, // card of a product, half width
  'pages/choseCity/choseCity': { title: '城市选择', ownBar: true, whiteBar: true }, // sends the chosen city to the previous page
  'pages/index/index': { title: '青垄禾', root: true, tab: true, ownBar: true, noSwipeBack: true },
  'pages/index/city': { title: '定位', whiteBar: true }, // choice of the city for the weather
  'pages/positioningAddress/positioningAddress': { title: '定位地址' }, // map to pick a place for a form
  'pages/positioningAddress/changeCity': {}, // choice of the city for the map above
  'pages/searchCommon/searchCommon': page<{ searchText?: string }>({ ownBar: true }),
  'pages/secondaryPage/addressmach/addressmach': {}, // choice of the city for the machinery map
  'pages/secondaryPage/nearbyAddress/nearbyAddress': page<{ longitude?: string; latitude?: string; poiName?: string }>({ ownBar: true }), // choice of the place for the farm work lists
  'pages/weather/index': { title: '天气预报', ownBar: true },

  // The assistant
  'components/chart-item-someone/chart-item-someone': {}, // workers in an answer
  'components/chart-item-someone/someone-popup': {}, // details of a worker
  'components/chart-item-others/chart-item-others': {}, // choice of what to publish, in an answer
  'components/chart-bot/zpop': { ownBar: true }, // the conversation in a popup
  'components/chart-bot/zpop-item': { ownBar: true }, // the conversation itself
  'pages/index/fields': page<{ chat?: string }>({ ownBar: true, keyboardPans: true }), // an older assistant
  'pages/kbot/chat': { ownBar: true }, // an older assistant
  'pages/kbot/kbot': { ownBar: true, keyboardPans: true }, // an older assistant
  'pages/kbot/pop': { ownBar: true }, // the assistant behind the button in the tab bar
  'pages/kbot/kbotReport': page<{ slrRecId?: string }>({ title: '举报反馈', noBounce: true, button: '我的反馈' }),
  'pages/kbot/reportLiat/reportLiat': { title: '我的反馈' }, // reports of answers
  'pages/kbot/reportLiat/reportDetail': page<{ id: string }>({ title: '反馈详情' }),
  'pages/kbot/ChatHistory': page<{ id?: string }>({ ownBar: true }),
  'pages/message/index': { ownBar: true }, // an older assistant

  // Machines and their hire
  'components/faringCommon/amachinery': {}, // short card of a product, not of a machine
  'components/machineryList/machineryList': {}, // card of a hire order, for the owner of the machine
  'pages/agricultural-machinery-details/agricultural-machinery-details': page<{ id: string; type: string }>({ ownBar: true }), // details of a machine or product
  'pages/agricultural-machinery-details/machineryList/machineryList': { title: '农机列表' },
  'pages/agricultural-machinery-details/machineDetail': { ownBar: true }, // demo of a product page
  'pages/agricultural-machinery-details/productSnapshot': page<{ id: string; type: string }>({ title: '商品快照', ownBar: true }), // machine or product as it was when it was ordered
  'pages/identifyOrder/addLand/addLand': page<PlotQuery, 'polygon'>({ title: '新增地块', whiteBar: true }),
  'pages/identifyOrder/plotManagement/plotManagement': page<{ sysOrgCode?: string }>({ title: '管理我的地块', ownBar: true, pullDown: true }),
  'pages/identifyOrder/orderWark/orderWark': page<{ id: string }>({ title: '农机订单' }), // hire order, for the user who hires the machine
  'pages/identifyOrder/identifyOrder': page<{ id: string }, 'num' | 'price'>({ title: '确认订单', whiteBar: true }), // the hire checkout
  'pages/largescreen/largescreen': { title: '农机地图', whiteBar: true, wide: true }, // for large public screens
  'pages/management/management': { title: '农机管理', ownBar: true, whiteBar: true, reachBottom: 50 }, // the user's own machines
  'pages/management/publishManag': page<{ checkValue?: string }>({ title: '发布农机', whiteBar: true }),
  'pages/management/steer': { title: '添加驾驶证' }, // the driving licence
  'pages/management/editingMachinery': page<{ id: string }>({ title: '编辑', whiteBar: true }), // old form of an owner to edit a machine
  'pages/management/newEditMachinery': page<{ id: string }>({ title: '编辑' }), // form of an owner to edit a machine
  'pages/mapLogin/mapLogin': {}, // map to draw the outline of a plot
  'pages/order/machineryOrder/machineryOrder': page<{ orderId: string }>({ title: '订单详情' }), // hire order, for the owner of the machine
  'pages/secondaryPage/machinery': page<{ type?: string; searchText?: string }>({ ownBar: true }), // list of machines or products
  'pages/secondaryPage/machineryMap': { ownBar: true },
  'pages/secondaryPage/newMachineryMap/newMachineryMap': page<object, 'name' | 'type'>({ title: '农机调度' }),
  'pages/secondaryPage/pubOperations/pubOperations': { title: '发布农机作业' }, // form for a machine demand
  'pages/secondaryPage/homeDetail/homeDetail': page<{ id: string }>({ title: '作业详情' }), // a machine demand
  'pages/secondaryPage/myHoneWork/myHoneWork': { title: '我的农机作业' }, // the user's machine demands
  'pages/share/agriculturalMachineryDetails': page<{ id: string; type: string }>({ ownBar: true }), // shared link to a machine or product

  // Farm work
  'components/faringCommon/faringCommon': {}, // card of a farm work with its publisher
  'pages/evaluation/evaluation': { ownBar: true }, // demo of a review form
  'pages/farming/farming': page<{ id: string; farm?: string }, 'flag' | 'orderId' | 'status' | 'type'>({ title: '农活详情', ownBar: true, whiteBar: true }),
  'pages/farmWork/farmWork': page<{ id?: string }>({ title: '发布农活', whiteBar: true }), // long form for a farm work
  'pages/farmWork/postWork/postWork': page<{ id: string; workId: string; orderId?: string }, 'name'>({ title: '我的农活详情', ownBar: true }), // enrolment, for the publisher
  'pages/farmWork/finishWork/finishWork': {}, // demo
  'pages/farmWork/newFarmWork': page<{ title?: string; content?: string }>({ title: '发布需求' }), // short form for a farm work
  'pages/findFarm/findFarm': { title: '找农活列表' },
  'pages/findSomeone/findSomeone': page<{ createBy: string; lookFarmPeopleId: string; flag?: string }>({ title: '人员详情', ownBar: true, whiteBar: true }), // a worker
  'pages/findWprk/findWprk': page<{ id: string; orderId?: string; raisetype?: string; workerId?: string }, 'name'>({ title: '农活订单' }), // enrolment, for the worker
  'pages/mine/curriculumVitae/curriculumVitae': { title: '我的简历', ownBar: true, whiteBar: true },
  'pages/MyFarm/MyFarm': page<object, 'indentStatus' | 'name'>({ title: '我的农活' }), // the user's farm works
  'pages/MyFarm/farmDetail': page<{ id: string }>({ title: '报名列表' }),
  'pages/secondaryPage/busyFarming': page<{ searchText?: string; searchType?: string; location?: string; poiName?: string }>({ ownBar: true }), // lists of workers and farm works
  'pages/share/farmingShare': page<{ id: string }>({ title: '农活详情', ownBar: true }),
  'pages/share/findSomeoneShare': page<{ createBy: string; lookFarmPeopleId: string }>({ title: '人员详情', ownBar: true }),
  'pages/talentMarket/index': { title: '人才市场', ownBar: true }, // demo of a worker's profile

  // Supplies and farm produce
  'pages/agriculturalMaterialManagement/agriculturalMaterialManagement': { title: '农资管理' },
  'pages/agriculturalMaterialManagement/agriculturalMaterialManagementDetails': page<{ id: string }>({ title: '农资详情' }),
  'pages/agriculturalMaterialManagement/agriculturalMaterialManagementEdit': page<{ id: string }>({ title: '编辑农资' }),
  'pages/agriculturalProducts/agriculturalProducts': page<{ releaseDate?: string }>({ title: '农产品价格展示' }),
  'pages/amachinery/amachinery': page<{ count?: string; userId?: string; shopUserId?: string }, 'price' | 'templateId'>({ title: '确认下单' }), // the supplies checkout
  'pages/amachinery/addOrders': page<{ id?: string; count?: string }, 'flag' | 'price' | 'type' | 'orderStatus' | 'detid' | 'back'>({ title: '添加地址' }),
  'pages/amachinery/management': page<{ edit?: string }>({ title: '收货地址' }), // the user's delivery addresses
  'pages/amachinery/list': { title: '农资列表' }, // all products
  'pages/amachinery/shoppingCart': { title: '购物车', ownBar: true },
  'pages/amachinery/shopCommon/shopCommon': {}, // demo of the total bar
  'pages/farmProduce/farmProduce': { ownBar: true }, // market for farm produce
  'pages/farmProduce/singleDetail/singleDetail': page<{ id: string }>({ title: '商品详情' }),
  'pages/FruitPage/FruitPage': {}, // one kind of farm produce, or search results
  'pages/identifyOrder/orderCoupon/orderCoupon': page<{ id?: string; suitCategory: string }>({ title: '优惠券' }), // choice of a coupon for a checkout
  'pages/newYearGoods/newYearGoods': page<{ id: string }>({ title: '年货节', ownBar: true }),

  // Orders, payment and after-sales
  'pages/amachinery/Invoicing': { title: '开发票' }, // demo, sends nothing
  'pages/amachinery/InvoicingDetail': {}, // demo
  'pages/appraise/appraise': page<{ flag?: string; id?: string; machineryId?: string; orderId?: string; byId?: string; name?: string }>({ title: '评价', whiteBar: true }),
  'pages/appraise/newAppraise': page<{ img?: string; title?: string; orderId: string; type: string; raisetype?: string }, 'cont'>({ title: '评价' }),
  'pages/appraise/applySales': page<{ type: string; id: string; workId: string }>({ title: '申请协商' }), // request for a refund of a farm work or hire order
  'pages/mine/pingjia': page<{ id: string; orderid: string }>({ title: '售后评价', whiteBar: true }), // rating of the after-sales service
  'pages/mine/sales/sales': page<{ orderId: string; deliveryType: string }, 'ztid'>({ title: '售后' }), // the user's after-sales cases for products
  'pages/mine/sales/refund': page<{ ind: string; orderId: string }>(), // refund request for a supply order
  'pages/mine/sales/refundDetail': page<{ ind: string; afterId: string; orderType: string; orderId?: string }, 'active' | 'vModelValue'>({ title: '服务单详情' }),
  'pages/mine/common/common': {}, // demo of an order card
  'pages/mine/sales/evaluate': page<{ afterId: string; ind?: string; vModelValue?: string }>({ title: '满意度评价' }), // the same rating, opened from a case
  'pages/mine/bill/bill': { title: '账单', ownBar: true },
  'pages/mine/bill/billDetail': page<Pick<Bill, 'id' | 'createTime' | 'billStatus' | 'isRefundMerchant' | 'payerId'> & { payAmount?: string }>({ title: '账单详情' }),
  'pages/mine/refundList': { title: '退款/售后', noBounce: true, button: '官方客服' }, // all after-sales cases of the user
  'pages/mine/product': {}, // demo of a product card
  'pages/order/order': {}, // links to other pages, for developers
  'pages/order/detail': page<{ id: string; mainOrderId?: string; orderStatus?: string }>({ title: '订单详情' }), // supply order, for the buyer and the shop
  'pages/order/sellDetail': {}, // demo
  'pages/order/cancleOrder': page<{ id: string }>({ title: '取消订单' }),
  'pages/order/refund': page<{ id: string }>({ title: '申请退款' }), // old refund request for a supply order
  'pages/order/assessment': page<{ id: string; type?: string }>({ title: '评价', whiteBar: true }), // all reviews of a product or machine
  'pages/order/logistics': page<{ [Name in keyof ParcelQuery]: string }>({ ownBar: true }),
  'pages/order/logisticsServe': page<{ id?: string; name?: string; busname?: string; toUser?: string; orderStatus?: string; specificationImage?: string }>({ title: '物流服务', whiteBar: true, button: '...' }),
  'pages/order/complaints/complaints': { title: '物流投诉', whiteBar: true, button: '...' },
  'pages/order/complaints/comPlainDetail': page<{ title?: string }>({ title: '常见问题', whiteBar: true }), // question about deliveries with its answer
  'pages/order/complaints/logList': { title: '物流投诉', whiteBar: true }, // the user's complaints
  'pages/order-details/order-details': {}, // demo of order details
  'pages/order-details-list/order-details-list': { root: true, tab: true, ownBar: true, whiteBar: true }, // the order centre
  'pages/orderManagement/index': { title: '订单管理' }, // links to the operators' order pages
  'pages/pay/pay': page<{ id: string; orderId: string; price: string; type: 'goods' | 'machine' | 'work'; shopUserId?: string; title?: string; wx?: string; zfb?: string }, 'couponAmount' | 'farmWorkNumber' | 'flag' | 'userId'>({ title: '支付', ownBar: true }),

  // Irrigation and water cards
  'pages/mine/map/map': {}, // all wells on a map
  'pages/mine/irrigationorder/irrigationorder': { title: '灌溉订单', whiteBar: true }, // irrigation runs of the user's water card
  'pages/mine/usermanagement/usermanagement': page<{ param1?: string }>({ title: '用户管理', whiteBar: true }), // recharges of the water cards in an area
  'pages/mine/map/details': page<{ id: string; sn: string; city?: string; online?: string; sumWater?: string; sumEle?: string }, 'title' | 'status'>({ title: '灌溉设备详情', ownBar: true, whiteBar: true }), // a well
  'pages/mine/waterCard/waterCard': { title: '灌溉卡' }, // demo
  'pages/mine/waterCard/addCard': { title: '新增灌溉卡' }, // form that is not sent
  'pages/mine/map/hydropower': page<{ sn: string }>({ title: '水电明细', whiteBar: true }), // water and power that each villager has used at a well
  'pages/mine/map/subsidiary': page<{ sn: string; userName: string }>({ title: '明细详情', whiteBar: true }), // details of one villager's use
  'pages/mine/mybalance/mybalance': page<{ tab?: string }>({ title: '我的余额' }), // balance of the water card
  'pages/mine/wellmanagement/wellmanagement': { title: '机井管理' },
  'pages/mine/mybalance/recharge': page<{ param1?: string }>({ title: '充值' }), // the user's own water card
  'pages/mine/mybalance/rechargeer': page<object, 'param1'>({ title: '代充值' }), // another user's water card
  'pages/mine/mybalance/scancode': page<{ param1: string; param2: string; param3?: string }>({ title: '扫码浇地' }),
  'pages/pay/waterPay': page<{ customAmount?: string; adminCard?: string; cardNum?: string; cziphone?: string }, 'money'>({ title: '支付' }), // payment of a recharge
  'pages/useWaterCard/index': { title: '灌溉设备卡使用教程', whiteBar: true },

  // Chats and notices
  'pages/chatPages/chatPages': { title: '消息', whiteBar: true }, // notices and conversations
  'pages/chatPages/chatPersonal/chatPersonal': page<ChatQuery, 'interpriseId' | 'createBy'>({ ownBar: true }),
  'pages/chatPages/addPeople': { title: '加好友', whiteBar: true }, // search for users, shows no results yet
  'pages/Contacts/Contacts': { title: '通讯录' }, // demo
  'pages/message/message': { ownBar: true }, // conversations of the instant-messaging service
  'pages/message/system': { title: '系统消息' }, // empty
  'pages/newFriend/newFriend': { title: '新朋友', whiteBar: true }, // demo
  'pages/notice/orderNotice/orderNotice': page<{ id: string }>({ title: '订单通知' }),
  'pages/notice/reportNotice/reportNotice': page<{ id: string }>({ title: '举报通知' }),
  'pages/notice/reportNotice/reportDetil': page<{ id: string; type: string }>({ title: '举报详情' }),
  'pages/tengxunIm/tengxunIm': { title: '即时聊天' }, // always empty, see `message/message`

  // The circle
  'pages/nongyouCircle/nongyouCircle': { root: true, tab: true, ownBar: true },
  'pages/nongyouCircle/releaseNongyouCircle': page<{ images?: string; video?: string; id?: string }>({ title: '发布' }),
  'pages/nongyouCircle/myNongyouCircle': { title: '我的农友圈', ownBar: true },
  'pages/nongyouCircle/nongyouCircleDetails': page<{ id: string }>({ title: '农友圈详情' }),
  'pages/nongyouCircle/nongyouCircleDetailsShare': page<{ id: string }>({ title: '农友圈详情', ownBar: true }),

  // News, knowledge, experts and land
  'pages/asExperts/asExperts': { title: '专家认证' },
  'pages/information/information-master/information-master': { title: '农业资讯', whiteBar: true }, // all categories
  'pages/information/information-to/information-to': page<{ id: string }>({ ownBar: true }), // one category
  'pages/information/report/report': page<{ commentId?: string; createBy?: string; newId?: string }, 'contactInformation'>({ title: '立即举报' }), // reports a comment
  'pages/information/report/reportType': {},
  'pages/knowledge/knowledge': page<{ id?: string; name?: string }>({ ownBar: true }), // names of crop varieties
  'pages/knowledge/knowledge-base/knowledge-base': { title: '知识库', whiteBar: true },
  'pages/knowledge/breed/breed': page<{ id?: string }>({ title: '详情', ownBar: true, whiteBar: true }), // entry of the technical library
  'pages/knowledge/breed/new-breed': page<{ id?: string }>({ title: '详情', ownBar: true, whiteBar: true }), // a variety
  'pages/knowledge/nodeKnow/nodeKnow': {}, // demo of an index of letters
  'pages/knowledge/knowledge-base/base-list': page<{ id: string; title: string }, 'index'>(), // one category of the technical library
  'pages/knowledge/knowledge-base/new-base': { ownBar: true }, // the approved varieties
  'pages/landRent/landRent': { title: '找地需求', whiteBar: true },
  'pages/landRent/lendDetail/lendDetail': page<{ id: string }>({ title: '土地详情', whiteBar: true }),
  'pages/landRent/publishLand/publishLand': { title: '发布土地', whiteBar: true },
  'pages/landRent/myLand/myLand': { title: '我发布的土地', whiteBar: true },
  'pages/medical/medical': { title: '陌上问诊' }, // list of experts
  'pages/medical/specialist/specialist': page<{ id?: string }>({ ownBar: true }),
  'pages/medical/advisory/advisory': page<{ id?: string }>({ title: '咨询' }),
  'pages/photoRecognition/photoRecognition': { title: '叶镜识物' },
  'pages/photoRecognition/logs/logs': { title: '搜索历史' },
  'pages/share/textualShare': page<{ id: string }>({ title: '资讯详情', ownBar: true }),
  'pages/textual/textual': page<{ id: string }>({ title: '文章详情', ownBar: true, keyboardPans: true }),

  // The user's own page, and public profiles
  'pages/businessCard/businessCard': page<{ id: string; count?: string; fenshu?: string }>({ ownBar: true }), // public page of an enterprise
  'pages/businessCard/hierarchy/hierarchy': page<{ num: string }>(), // grades of enterprises
  'pages/feedback/feedback': { title: '帮助与反馈', whiteBar: true }, // demo, see `helpFeedback/helpFeedback`
  'pages/history/history': { title: '历史记录', whiteBar: true }, // demo
  'pages/index/beifen': { title: '我的', ownBar: true }, // demo of all cards
  'pages/map/map': {}, // test page for the phone's position
  'pages/mine/mine': { title: '我的', root: true, tab: true, ownBar: true },
  'pages/mine/like/like': { title: '点赞' },
  'pages/mine/like/collect': { title: '收藏' },
  'pages/mine/like/comment': { title: '评价' }, // the user's reviews, written and still to write
  'pages/mine/like/footprint': { title: '足迹' },
  'pages/mine/concernPage/concernPage': { title: '关注' },
  'pages/mine/coupon/coupon': { title: '优惠券' },
  'pages/personal-space/personal-space': { ownBar: true }, // demo
  'pages/secondaryPage/shopStore': page<{ id: string; eid?: string }, 'userId'>({ ownBar: true }), // a shop
  'pages/secondaryPage/publisher': page<{ userId: string }>({ title: '发布者信息', whiteBar: true }),
  'pages/signIn/signIn': { title: '签到', ownBar: true, whiteBar: true }, // demo, saves nothing
  'pages/signIn/mysigin': { title: '我的积分', ownBar: true, whiteBar: true }, // demo
  'pages/signIn/Pointsredemption': { title: '积分兑换', ownBar: true, whiteBar: true },

  // Registration as a merchant
  'pages/settleIn/settleIn': { title: '入驻', ownBar: true },
  'pages/settleIn/person': { title: '个人入驻', ownBar: true },
  'pages/settleIn/businesses': { title: '个体户入驻', ownBar: true },
  'pages/settleIn/enterprise': { title: '企业入驻', ownBar: true },
  'pages/settleIn/result': { title: '入驻' },
  'pages/settleIn/pdfPage': page<{ type: string }>(), // web page with an agreement
  'pages/settleIn/protocol/protocol': { title: '商家入驻协议' },
  'pages/settleIn/detail/person': { ownBar: true },
  'pages/settleIn/detail/businesses': { ownBar: true },
  'pages/settleIn/detail/enterprise': { ownBar: true },

  // Operators
  'pages/agriculturalMachinery/index': { title: '农机信息', ownBar: true, whiteBar: true }, // all machines, for operators
  'pages/agriculturalMachinery/agriculturalMachineryEdit': page<{ id: string }>({ title: '编辑' }), // form to edit any machine
  'pages/farmingBusy/farmingBusy': { title: '农忙互助管理' }, // all farm works
  'pages/farmingBusy/addFarm/addFarm': { title: '新增农活' }, // form for a farm work as free text
  'pages/farmingBusy/farmdeatil/farmdeatil': page<{ id: string }>({ title: '农活详情' }),
  'pages/mine/mybalance/lrrigationquery': { title: '农业需求审核' }, // farm works to review
  'pages/mine/mybalance/acredgf': page<{ param1?: string; param2?: string; param3?: string; param4?: string; param5: string; param6?: string }>({ title: '需求审核详情' }), // review of one farm work
  'pages/mine/auditView/auditView': {}, // links to all pages for operators
  'pages/mine/auditView/download/download': { title: 'app数据' }, // usage statistics
  'pages/mine/auditView/examine/examine': { title: '审核数据' }, // links to what has to be reviewed
  'pages/nongyouCircle/nongyouCircleManage': { title: '农友圈管理', ownBar: true }, // hide and show posts
  'pages/nongyouCircle/nongyouCircleEdit': page<{ id: string; typeY?: string }>({ title: '修改农友圈' }),
  'pages/nongyouCircle/index': { title: '农友圈' }, // links to the operators' pages for posts
  'pages/nongyouCircle/nongyouCirclepoli': { ownBar: true }, // posts to review
  'pages/nongyouCircle/nongyouCircleDetailssp': page<{ id: string }>({ title: '农友圈审核' }), // review of one post
  'pages/tabBar/function/function': {}, // links to the operators' pages
} satisfies Record<string, PageSettings>

export const pageTable: Readonly<Record<string, PageSettings>> = table

export type PagePath = keyof typeof table
/** What a page reads of its query. All values are texts. */
export type QueryOf<Path extends PagePath> = (typeof table)[Path] extends { query?: infer Query extends object } ? Query : Nothing
type UnreadOf<Path extends PagePath> = (typeof table)[Path] extends { unread?: infer Unread } ? Extract<Unread, string> : never

/** The address of a page, alone or with its query. */
export type PageAddress = `/${PagePath}` | `/${PagePath}?${string}`

type Value<Text> = string extends Text ? string | number | boolean : Text extends `${infer Digits extends number}` ? Text | Digits : Text
type HandedAs<Query> = { [Name in keyof Query]: Value<Query[Name]> | null | undefined }
type HandoverFor<Path extends PagePath> = HandedAs<QueryOf<Path> & { [Name in UnreadOf<Path>]?: string }>
/** What has to be handed over to the page at an address. */
export type HandoverTo<Address> =
  Address extends `/${infer Path extends PagePath}`
    ? Record<never, never> extends QueryOf<Path> ? [handover?: HandoverFor<Path>] : [handover: HandoverFor<Path>]
    : [handover?: Handover]
