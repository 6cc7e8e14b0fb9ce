import type { Bill } from '@/domain/bill'
import type { ChatQuery } from '@/domain/chat'
import type { CouponKind } from '@/domain/coupon'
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
  /** exist only for the compiler; see `reads` */
  query?: object
  unread?: string
}

export const entryPage = 'pages/index/welcome'
export const homePage = 'pages/index/index'
export const loginPage = 'pages/login/login'

type Nothing = Record<string, never>
/** Tells the compiler what a page reads of its query. Its addresses also hold `Unread` values, which no page needs any more. */
const reads = <Query extends object = Nothing, Unread extends string = never>(): { query?: Query; unread?: Unread } => ({})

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
  'pages/agreement/agreement': { ownBar: true, ...reads<{ id?: string }>() },
  'pages/index/welcome': { title: '启动页', root: true, ownBar: true },
  'pages/permissionRequ/permissonReque': { title: '权限通知' },
  'pages/release/release': { title: '发布', clearBar: true }, // choice of what to publish
  'pages/see-all-video/see-all-video': {}, // empty
  'pages/share/share': { ownBar: true, ...reads<{ infoNo?: string; resourceType?: string }>() }, // landing page of shared links and posters
  'pages/test/index/index': { ...reads<{ appName?: string }>() }, // test page for the mini program
  'pages/video/video': { ...reads<{ src?: string }>() },
  'pages/webView/webView': { title: '青垄禾旗舰店', ...reads<{ url?: string }>() }, // address of the flagship shop, as a picture

  // Login, account and settings
  'pages/authentication/authentication': { title: '企业信息', whiteBar: true, ...reads<{ id?: string }>() }, // public data of an enterprise
  'pages/login/login': { ownBar: true, whiteBar: true },
  'pages/login/enroll/enroll': {}, // old login and registration
  'pages/login/materials/materials': { title: '编辑资料', ...reads<{ tel?: string }>() },
  'pages/login/replaceTel/replaceTel': { title: '找回账号', whiteBar: true }, // demo: new phone number for users who can't log in
  'pages/login/authentication/authentication': { title: '密码验证', whiteBar: true }, // demo: accepts any password
  'pages/login/setPassword/setPassword': { ownBar: true, whiteBar: true, ...reads<{ telValue: string }>() },
  'pages/login/myitbo/myitbo': {}, // demo of security questions
  'pages/login/customerService/customerService': { title: '客服中心', whiteBar: true },
  'pages/login/retrievePassword/retrievePassword': { title: '找回密码', whiteBar: true },
  'pages/login/passWord/passWord': { title: '修改密码', whiteBar: true, ...reads<{ telValue: string }>() },
  'pages/login/alipay': { title: '绑定手机号', whiteBar: true, ...reads<OutsideProfile>() }, // after the first login with Alipay or WeChat
  'pages/secure/secure': { title: '安全防范意识', whiteBar: true },
  'pages/secure/tip/tip': { title: '立即举报', whiteBar: true, ...reads<{ id?: string }>() }, // report a farm work or worker
  'pages/setup/setup': { title: '设置', whiteBar: true },
  'pages/setup/aboutQlm/aboutQlm': { title: '关于青垄禾', whiteBar: true },
  'pages/setup/enterpriseCertification/enterpriseCertification': { title: '企业认证', whiteBar: true }, // demo, sends nothing
  'pages/setup/companyInformation/companyInformation': { title: '企业信息', whiteBar: true }, // only links to the demo above
  'pages/setup/helpFeedback/helpFeedback': { title: '帮助与反馈' }, // feedback form; `feedback/feedback` is only a demo
  'pages/setup/account': { title: '账号资料' },
  'pages/setup/helpFeedback/accountSecurity': { title: '账号安全' },
  'pages/setup/helpFeedback/editMobile': { title: '更换手机号', whiteBar: true, ...reads<object, 'phone'>() }, // new form to change the phone number
  'pages/setup/helpFeedback/mobile': { title: '手机号', ...reads<object, 'phone'>() }, // shows the phone number
  'pages/setup/helpFeedback/bindCard': { title: '银行卡' },
  'pages/setup/helpFeedback/cancellation': { title: '注销账号' },
  'pages/setup/helpFeedback/addbank': { title: '绑定银行卡' },
  'pages/setup/authentication/authentication': { title: '实名认证' }, // verification of the real name
  'pages/setup/helpFeedback/changePhone/changePhone': {}, // old form to change the phone number
  'pages/setup/helpFeedback/changePassword': { title: '密码', whiteBar: true },
  'pages/setup/helpFeedback/addEncryption': { ...reads<{ state?: string }, 'telValue'>() }, // security questions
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
  'pages/searchCommon/searchCommon': { ownBar: true, ...reads<{ searchText?: string }>() },
  'pages/secondaryPage/addressmach/addressmach': {}, // choice of the city for the machinery map
  'pages/secondaryPage/nearbyAddress/nearbyAddress': {
    ownBar: true, ...reads<{ longitude?: string; latitude?: string; poiName?: string }>(),
  }, // choice of the place for the farm work lists
  'pages/weather/index': { title: '天气预报', ownBar: true },

  // The assistant
  'components/chart-item-someone/chart-item-someone': {}, // workers in an answer
  'components/chart-item-someone/someone-popup': {}, // details of a worker
  'components/chart-item-others/chart-item-others': {}, // choice of what to publish, in an answer
  'components/chart-bot/zpop': { ownBar: true }, // the conversation in a popup
  'components/chart-bot/zpop-item': { ownBar: true }, // the conversation itself
  'pages/index/fields': { ownBar: true, keyboardPans: true, ...reads<{ chat?: string }>() }, // an older assistant
  'pages/kbot/chat': { ownBar: true }, // an older assistant
  'pages/kbot/kbot': { ownBar: true, keyboardPans: true }, // an older assistant
  'pages/kbot/pop': { ownBar: true }, // the assistant behind the button in the tab bar
  'pages/kbot/kbotReport': { title: '举报反馈', noBounce: true, button: '我的反馈', ...reads<{ slrRecId?: string }>() },
  'pages/kbot/reportLiat/reportLiat': { title: '我的反馈' }, // reports of answers
  'pages/kbot/reportLiat/reportDetail': { title: '反馈详情', ...reads<{ id: string }>() },
  'pages/kbot/ChatHistory': { ownBar: true, ...reads<{ id?: string }>() },
  'pages/message/index': { ownBar: true }, // an older assistant

  // Machines and their hire
  'components/faringCommon/amachinery': {}, // short card of a product, not of a machine
  'components/machineryList/machineryList': {}, // card of a hire order, for the owner of the machine
  'pages/agricultural-machinery-details/agricultural-machinery-details': { ownBar: true, ...reads<{ id: string; type: string }>() }, // details of a machine or product
  'pages/agricultural-machinery-details/machineryList/machineryList': { title: '农机列表' },
  'pages/agricultural-machinery-details/machineDetail': { ownBar: true }, // demo of a product page
  'pages/agricultural-machinery-details/productSnapshot': {
    title: '商品快照', ownBar: true, ...reads<{ id: string; type: string }>(),
  }, // machine or product as it was when it was ordered
  'pages/identifyOrder/addLand/addLand': { title: '新增地块', whiteBar: true, ...reads<PlotQuery, 'polygon'>() },
  'pages/identifyOrder/plotManagement/plotManagement': { title: '管理我的地块', ownBar: true, pullDown: true, ...reads<{ sysOrgCode?: string }>() },
  'pages/identifyOrder/orderWark/orderWark': { title: '农机订单', ...reads<{ id: string }>() }, // hire order, for the user who hires the machine
  'pages/identifyOrder/identifyOrder': { title: '确认订单', whiteBar: true, ...reads<{ id: string }, 'num' | 'price'>() }, // the hire checkout
  'pages/largescreen/largescreen': { title: '农机地图', whiteBar: true, wide: true }, // for large public screens
  'pages/management/management': { title: '农机管理', ownBar: true, whiteBar: true, reachBottom: 50 }, // the user's own machines
  'pages/management/publishManag': { title: '发布农机', whiteBar: true, ...reads<{ checkValue?: string }>() },
  'pages/management/steer': { title: '添加驾驶证' }, // the driving licence
  'pages/management/editingMachinery': { title: '编辑', whiteBar: true, ...reads<{ id: string }>() }, // old form of an owner to edit a machine
  'pages/management/newEditMachinery': { title: '编辑', ...reads<{ id: string }>() }, // form of an owner to edit a machine
  'pages/mapLogin/mapLogin': {}, // map to draw the outline of a plot
  'pages/order/machineryOrder/machineryOrder': { title: '订单详情', ...reads<{ orderId: string }>() }, // hire order, for the owner of the machine
  'pages/secondaryPage/machinery': { ownBar: true, ...reads<{ type?: string; searchText?: string }>() }, // list of machines or products
  'pages/secondaryPage/machineryMap': { ownBar: true },
  'pages/secondaryPage/newMachineryMap/newMachineryMap': { title: '农机调度', ...reads<object, 'name' | 'type'>() },
  'pages/secondaryPage/pubOperations/pubOperations': { title: '发布农机作业' }, // form for a machine demand
  'pages/secondaryPage/homeDetail/homeDetail': { title: '作业详情', ...reads<{ id: string }>() }, // a machine demand
  'pages/secondaryPage/myHoneWork/myHoneWork': { title: '我的农机作业' }, // the user's machine demands
  'pages/share/agriculturalMachineryDetails': { ownBar: true, ...reads<{ id: string; type: string }>() }, // shared link to a machine or product

  // Farm work
  'components/faringCommon/faringCommon': {}, // card of a farm work with its publisher
  'pages/evaluation/evaluation': { ownBar: true }, // demo of a rating form
  'pages/farming/farming': { title: '农活详情', ownBar: true, whiteBar: true, ...reads<{ id: string; farm?: string }, 'flag' | 'orderId' | 'status' | 'type'>() },
  'pages/farmWork/farmWork': { title: '发布农活', whiteBar: true, ...reads<{ id?: string }>() }, // long form for a farm work
  'pages/farmWork/postWork/postWork': {
    title: '我的农活详情', ownBar: true, ...reads<{ id: string; workId: string; orderId?: string }, 'name'>(),
  }, // enrolment, for the publisher
  'pages/farmWork/finishWork/finishWork': {}, // demo
  'pages/farmWork/newFarmWork': { title: '发布需求', ...reads<{ title?: string; content?: string }>() }, // short form for a farm work
  'pages/findFarm/findFarm': { title: '找农活列表' },
  'pages/findSomeone/findSomeone': { title: '人员详情', ownBar: true, whiteBar: true, ...reads<{ createBy: string; lookFarmPeopleId: string; flag?: string }>() }, // a worker
  'pages/findWprk/findWprk': { title: '农活订单', ...reads<{ id: string; orderId?: string; raisetype?: string; workerId?: string }, 'name'>() }, // enrolment, for the worker
  'pages/mine/curriculumVitae/curriculumVitae': { title: '我的简历', ownBar: true, whiteBar: true },
  'pages/MyFarm/MyFarm': { title: '我的农活', ...reads<object, 'indentStatus' | 'name'>() }, // the user's farm works
  'pages/MyFarm/farmDetail': { title: '报名列表', ...reads<{ id: string }>() },
  'pages/secondaryPage/busyFarming': {
    ownBar: true, ...reads<{ searchText?: string; searchType?: string; location?: string; poiName?: string }>(),
  }, // lists of workers and farm works
  'pages/share/farmingShare': { title: '农活详情', ownBar: true, ...reads<{ id: string }>() },
  'pages/share/findSomeoneShare': { title: '人员详情', ownBar: true, ...reads<{ createBy: string; lookFarmPeopleId: string }>() },
  'pages/talentMarket/index': { title: '人才市场', ownBar: true }, // demo of a worker's profile

  // Supplies and farm produce
  'pages/agriculturalMaterialManagement/agriculturalMaterialManagement': { title: '农资管理' },
  'pages/agriculturalMaterialManagement/agriculturalMaterialManagementDetails': { title: '农资详情', ...reads<{ id: string }>() },
  'pages/agriculturalMaterialManagement/agriculturalMaterialManagementEdit': { title: '编辑农资', ...reads<{ id: string }>() },
  'pages/agriculturalProducts/agriculturalProducts': { title: '农产品价格展示', ...reads<{ releaseDate?: string }>() },
  'pages/amachinery/amachinery': { title: '确认下单', ...reads<{ count?: string; userId?: string }, 'price' | 'templateId' | 'shopUserId'>() }, // the supplies checkout
  'pages/amachinery/addOrders': { title: '添加地址', ...reads<{ id?: string; count?: string }, 'flag' | 'price' | 'type' | 'orderStatus' | 'detid' | 'back'>() },
  'pages/amachinery/management': { title: '收货地址', ...reads<{ edit?: string }>() }, // the user's delivery addresses
  'pages/amachinery/list': { title: '农资列表' }, // all products
  'pages/amachinery/shoppingCart': { title: '购物车', ownBar: true },
  'pages/amachinery/shopCommon/shopCommon': {}, // demo of the total bar
  'pages/farmProduce/farmProduce': { ownBar: true }, // market for farm produce
  'pages/farmProduce/singleDetail/singleDetail': { title: '商品详情', ...reads<{ id: string }>() },
  'pages/FruitPage/FruitPage': {}, // one kind of farm produce, or search results
  'pages/identifyOrder/orderCoupon/orderCoupon': { title: '优惠券', ...reads<{ id?: string; suitCategory: CouponKind }>() }, // choice of a coupon for a checkout
  'pages/newYearGoods/newYearGoods': { title: '年货节', ownBar: true, ...reads<{ id: string }>() },

  // Orders, payment and after-sales
  'pages/amachinery/Invoicing': { title: '开发票' }, // demo, sends nothing
  'pages/amachinery/InvoicingDetail': {}, // demo
  'pages/appraise/appraise': { title: '评价', whiteBar: true, ...reads<{ flag?: string; id?: string; machineryId?: string; orderId?: string; byId?: string; name?: string }>() },
  'pages/appraise/newAppraise': { title: '评价', ...reads<{ img?: string; title?: string; orderId: string; type: string; raisetype?: string }, 'cont'>() },
  'pages/appraise/applySales': { title: '申请协商', ...reads<{ type: string; id: string; workId: string }>() }, // request for a refund of a farm work or hire order
  'pages/mine/pingjia': { title: '售后评价', whiteBar: true, ...reads<{ id: string; orderid: string }>() }, // rating of the after-sales service
  'pages/mine/sales/sales': { title: '售后', ...reads<{ orderId: string; deliveryType: string }, 'ztid'>() }, // the user's after-sales cases for products
  'pages/mine/sales/refund': { ...reads<{ ind: string; orderId: string }>() }, // refund request for a supply order
  'pages/mine/sales/refundDetail': { title: '服务单详情', ...reads<{ ind: string; afterId: string; orderType: string; orderId?: string }, 'active' | 'vModelValue'>() },
  'pages/mine/common/common': {}, // demo of an order card
  'pages/mine/sales/evaluate': { title: '满意度评价', ...reads<{ afterId: string; ind?: string; vModelValue?: string }>() }, // the same rating, opened from a case
  'pages/mine/bill/bill': { title: '账单', ownBar: true },
  'pages/mine/bill/billDetail': { title: '账单详情', ...reads<Pick<Bill, 'id' | 'createTime' | 'billStatus' | 'isRefundMerchant' | 'payerId'> & { payAmount?: string }>() },
  'pages/mine/refundList': { title: '退款/售后', noBounce: true, button: '官方客服' }, // all after-sales cases of the user
  'pages/mine/product': {}, // demo of an after-sales card
  'pages/order/order': {}, // links to other pages, for developers
  'pages/order/detail': { title: '订单详情', ...reads<{ id: string; mainOrderId?: string; orderStatus?: string }>() }, // supply order, for the buyer and the shop
  'pages/order/sellDetail': {}, // demo
  'pages/order/cancleOrder': { title: '取消订单', ...reads<{ id: string }>() },
  'pages/order/refund': { title: '申请退款', ...reads<{ id: string }>() }, // old refund request for a supply order
  'pages/order/assessment': { title: '评价', whiteBar: true, ...reads<{ id: string; type?: string }>() }, // all ratings of a product or machine
  'pages/order/logistics': { ownBar: true, ...reads<{ [Name in keyof ParcelQuery]: string }>() },
  'pages/order/logisticsServe': {
    title: '物流服务', whiteBar: true, button: '...',
    ...reads<{ id?: string; name?: string; busname?: string; toUser?: string; orderStatus?: string; specificationImage?: string }>(),
  },
  'pages/order/complaints/complaints': { title: '物流投诉', whiteBar: true, button: '...' },
  'pages/order/complaints/comPlainDetail': { title: '常见问题', whiteBar: true, ...reads<{ title?: string }>() }, // question about deliveries with its answer
  'pages/order/complaints/logList': { title: '物流投诉', whiteBar: true }, // the user's complaints
  'pages/order-details/order-details': {}, // demo of order details
  'pages/order-details-list/order-details-list': { root: true, tab: true, ownBar: true, whiteBar: true }, // the order centre
  'pages/orderManagement/index': { title: '订单管理' }, // links to the operators' order pages
  'pages/pay/pay': {
    title: '支付', ownBar: true,
    ...reads<
      { id: string; orderId: string; price: string; type: 'goods' | 'machine' | 'work'; shopUserId?: string; title?: string; channels?: string },
      'couponAmount' | 'farmWorkNumber' | 'flag' | 'userId'
    >(),
  },

  // Irrigation and water cards
  'pages/mine/map/map': {}, // all wells on a map
  'pages/mine/irrigationorder/irrigationorder': { title: '灌溉订单', whiteBar: true }, // irrigation runs of the user's water card
  'pages/mine/usermanagement/usermanagement': { title: '用户管理', whiteBar: true, ...reads<{ param1?: string }>() }, // recharges of the water cards in an area
  'pages/mine/map/details': {
    title: '灌溉设备详情', ownBar: true, whiteBar: true,
    ...reads<{ id: string; sn: string; city?: string; online?: string; sumWater?: string; sumEle?: string }, 'title' | 'status'>(),
  }, // a well
  'pages/mine/waterCard/waterCard': { title: '灌溉卡' }, // the user's own water card
  'pages/mine/waterCard/addCard': { title: '新增灌溉卡' }, // demo, sends nothing
  'pages/mine/map/hydropower': { title: '水电明细', whiteBar: true, ...reads<{ sn: string }>() }, // water and power that each villager has used at a well
  'pages/mine/map/subsidiary': { title: '明细详情', whiteBar: true, ...reads<{ sn: string; userName: string }>() }, // details of one villager's use
  'pages/mine/mybalance/mybalance': { title: '我的余额', ...reads<{ tab?: string }>() }, // balance of the water card
  'pages/mine/wellmanagement/wellmanagement': { title: '机井管理' },
  'pages/mine/mybalance/recharge': { title: '充值', ...reads<{ param1?: string }>() }, // the user's own water card
  'pages/mine/mybalance/rechargeer': { title: '代充值', ...reads<object, 'param1'>() }, // another user's water card
  'pages/mine/mybalance/scancode': { title: '扫码浇地', ...reads<{ param1: string; param2: string; param3?: string }>() },
  'pages/pay/waterPay': { title: '支付', ...reads<{ customAmount?: string; adminCard?: string; cardNum?: string; cziphone?: string }, 'money'>() }, // payment of a recharge
  'pages/useWaterCard/index': { title: '灌溉设备卡使用教程', whiteBar: true },

  // Chats and notices
  'pages/chatPages/chatPages': { title: '消息', whiteBar: true }, // notices and conversations
  'pages/chatPages/chatPersonal/chatPersonal': { ownBar: true, ...reads<ChatQuery, 'interpriseId' | 'createBy'>() },
  'pages/chatPages/addPeople': { title: '加好友', whiteBar: true }, // search for users, shows no results yet
  'pages/Contacts/Contacts': { title: '通讯录' }, // demo
  'pages/message/message': { ownBar: true }, // conversations of the instant-messaging service
  'pages/message/system': { title: '系统消息' }, // empty
  'pages/newFriend/newFriend': { title: '新朋友', whiteBar: true }, // demo
  'pages/notice/orderNotice/orderNotice': { title: '订单通知', ...reads<{ id: string }>() },
  'pages/notice/reportNotice/reportNotice': { title: '举报通知', ...reads<{ id: string }>() },
  'pages/notice/reportNotice/reportDetil': { title: '举报详情', ...reads<{ id: string; type: string }>() },
  'pages/tengxunIm/tengxunIm': { title: '即时聊天' }, // always empty, see `message/message`

  // The circle
  'pages/nongyouCircle/nongyouCircle': { root: true, tab: true, ownBar: true },
  'pages/nongyouCircle/releaseNongyouCircle': { title: '发布', ...reads<{ images?: string; video?: string; id?: string }>() },
  'pages/nongyouCircle/myNongyouCircle': { title: '我的农友圈', ownBar: true },
  'pages/nongyouCircle/nongyouCircleDetails': { title: '农友圈详情', ...reads<{ id: string }>() },
  'pages/nongyouCircle/nongyouCircleDetailsShare': { title: '农友圈详情', ownBar: true, ...reads<{ id: string }>() },

  // News, knowledge, experts and land
  'pages/asExperts/asExperts': { title: '专家认证' }, // form that is not sent yet
  'pages/information/information-master/information-master': { title: '农业资讯', whiteBar: true }, // all categories
  'pages/information/information-to/information-to': { ownBar: true, ...reads<{ id: string }>() }, // one category
  'pages/information/report/report': { title: '立即举报', ...reads<{ commentId?: string; createBy?: string; newId?: string }, 'contactInformation'>() }, // reports a comment
  'pages/information/report/reportType': {},
  'pages/knowledge/knowledge': { ownBar: true, ...reads<{ id?: string; name?: string }>() }, // names of crop varieties
  'pages/knowledge/knowledge-base/knowledge-base': { title: '知识库', whiteBar: true },
  'pages/knowledge/breed/breed': { title: '详情', ownBar: true, whiteBar: true, ...reads<{ id?: string }>() }, // entry of the technical library
  'pages/knowledge/breed/new-breed': { title: '详情', ownBar: true, whiteBar: true, ...reads<{ id?: string }>() }, // a variety
  'pages/knowledge/nodeKnow/nodeKnow': {}, // demo of an index of letters
  'pages/knowledge/knowledge-base/base-list': { ...reads<{ id: string; title: string }, 'index'>() }, // one category of the technical library
  'pages/knowledge/knowledge-base/new-base': { ownBar: true }, // the approved varieties
  'pages/landRent/landRent': { title: '找地需求', whiteBar: true },
  'pages/landRent/lendDetail/lendDetail': { title: '土地详情', whiteBar: true, ...reads<{ id: string }>() },
  'pages/landRent/publishLand/publishLand': { title: '发布土地', whiteBar: true },
  'pages/landRent/myLand/myLand': { title: '我发布的土地', whiteBar: true },
  'pages/medical/medical': { title: '陌上问诊' }, // list of experts
  'pages/medical/specialist/specialist': { ownBar: true, ...reads<{ id?: string }>() },
  'pages/medical/advisory/advisory': { title: '咨询', ...reads<{ id?: string }>() },
  'pages/photoRecognition/photoRecognition': { title: '叶镜识物' },
  'pages/photoRecognition/logs/logs': { title: '搜索历史' },
  'pages/share/textualShare': { title: '资讯详情', ownBar: true, ...reads<{ id: string }>() },
  'pages/textual/textual': { title: '文章详情', ownBar: true, keyboardPans: true, ...reads<{ id: string }>() },

  // The user's own page, and public profiles
  'pages/businessCard/businessCard': { ownBar: true, ...reads<{ id: string; count?: string; fenshu?: string }>() }, // public page of an enterprise
  'pages/businessCard/hierarchy/hierarchy': { ...reads<{ num: string }>() }, // grades of enterprises
  'pages/feedback/feedback': { title: '帮助与反馈', whiteBar: true }, // demo, see `helpFeedback/helpFeedback`
  'pages/history/history': { title: '历史记录', whiteBar: true }, // demo
  'pages/index/beifen': { title: '我的', ownBar: true }, // demo of all cards
  'pages/map/map': {}, // test page for the phone's position
  'pages/mine/mine': { title: '我的', root: true, tab: true, ownBar: true },
  'pages/mine/like/like': { title: '点赞' },
  'pages/mine/like/collect': { title: '收藏' },
  'pages/mine/like/comment': { title: '评价' }, // the user's ratings, written and still to write
  'pages/mine/like/footprint': { title: '足迹' },
  'pages/mine/concernPage/concernPage': { title: '关注' },
  'pages/mine/coupon/coupon': { title: '优惠券' },
  'pages/personal-space/personal-space': { ownBar: true }, // demo
  'pages/secondaryPage/shopStore': { ownBar: true, ...reads<{ id: string; eid?: string }, 'userId'>() }, // a shop
  'pages/secondaryPage/publisher': { title: '发布者信息', whiteBar: true, ...reads<{ userId: string }>() },
  'pages/signIn/signIn': { title: '签到', ownBar: true, whiteBar: true }, // demo, saves nothing
  'pages/signIn/mysigin': { title: '我的积分', ownBar: true, whiteBar: true }, // demo
  'pages/signIn/Pointsredemption': { title: '积分兑换', ownBar: true, whiteBar: true }, // demo

  // Registration as a merchant
  'pages/settleIn/settleIn': { title: '入驻', ownBar: true },
  'pages/settleIn/person': { title: '个人入驻', ownBar: true },
  'pages/settleIn/businesses': { title: '个体户入驻', ownBar: true },
  'pages/settleIn/enterprise': { title: '企业入驻', ownBar: true },
  'pages/settleIn/result': { title: '入驻' }, // demo, always shows a success
  'pages/settleIn/pdfPage': { ...reads<{ type: string }>() }, // web page with an agreement
  'pages/settleIn/protocol/protocol': { title: '商家入驻协议' },
  'pages/settleIn/detail/person': { ownBar: true },
  'pages/settleIn/detail/businesses': { ownBar: true },
  'pages/settleIn/detail/enterprise': { ownBar: true },

  // Operators
  'pages/agriculturalMachinery/index': { title: '农机信息', ownBar: true, whiteBar: true }, // all machines, for operators
  'pages/agriculturalMachinery/agriculturalMachineryEdit': { title: '编辑', ...reads<{ id: string }>() }, // form to edit any machine
  'pages/farmingBusy/farmingBusy': { title: '农忙互助管理' }, // all farm works
  'pages/farmingBusy/addFarm/addFarm': { title: '新增农活' }, // form for a farm work as free text
  'pages/farmingBusy/farmdeatil/farmdeatil': { title: '农活详情', ...reads<{ id: string }>() },
  'pages/mine/mybalance/lrrigationquery': { title: '农业需求审核' }, // farm works to approve
  'pages/mine/mybalance/acredgf': {
    title: '需求审核详情',
    ...reads<{ param1?: string; param2?: string; param3?: string; param4?: string; param5: string; param6?: string }>(),
  }, // approval of one farm work
  'pages/mine/auditView/auditView': {}, // links to all pages for operators
  'pages/mine/auditView/download/download': { title: 'app数据' }, // usage statistics
  'pages/mine/auditView/examine/examine': { title: '审核数据' }, // links to what waits for approval
  'pages/nongyouCircle/nongyouCircleManage': { title: '农友圈管理', ownBar: true }, // hide and show posts
  'pages/nongyouCircle/nongyouCircleEdit': { title: '修改农友圈', ...reads<{ id: string; typeY?: string }>() },
  'pages/nongyouCircle/index': { title: '农友圈' }, // links to the operators' pages for posts
  'pages/nongyouCircle/nongyouCirclepoli': { ownBar: true }, // posts to approve
  'pages/nongyouCircle/nongyouCircleDetailssp': { title: '农友圈审核', ...reads<{ id: string }>() }, // approval of one post
  'pages/tabBar/function/function': {}, // links to the operators' pages
} satisfies Record<string, PageSettings>

export const pageTable: Record<string, PageSettings> = { ...table }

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
