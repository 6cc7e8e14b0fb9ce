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

/**
 * All addresses of the app. They are stored on the server and in shared links, so they never change, misspellings included.
 * The file of a page lies at the same path under `src`.
 */
export const pageTable: Record<string, PageSettings> = {
  // The app itself
  'components/share-card/share-card': {}, // a sample of a share sheet
  'components/uni-title/uni-title': {}, // the top of the list pages, with their search
  'components/sharePopup': {},
  'components/tabBar/tabBar': {},
  'pages/activityWeb/activityWeb': {},
  'pages/agreement/agreement': { ownBar: true },
  'pages/index/welcome': { title: '启动页', root: true, ownBar: true },
  'pages/permissionRequ/permissonReque': { title: '权限通知' },
  'pages/release/release': { title: '发布', clearBar: true }, // what can be published
  'pages/see-all-video/see-all-video': {}, // empty
  'pages/share/share': { ownBar: true }, // the landing page of a shared card or a poster
  'pages/test/index/index': {}, // tries out the ways into the mini program and back
  'pages/video/video': {},
  'pages/webView/webView': { title: '青垄禾旗舰店' }, // the shop's address in a picture

  // Login, account and settings
  'pages/authentication/authentication': { title: '企业信息', whiteBar: true }, // the public record of an enterprise
  'pages/login/login': { ownBar: true, whiteBar: true },
  'pages/login/enroll/enroll': {}, // the older login and registration
  'pages/login/materials/materials': { title: '编辑资料' },
  'pages/login/replaceTel/replaceTel': { title: '找回账号', whiteBar: true }, // a new phone number for whoever cannot log in
  'pages/login/authentication/authentication': { title: '密码验证', whiteBar: true }, // a sample: any password leads on
  'pages/login/setPassword/setPassword': { ownBar: true, whiteBar: true },
  'pages/login/myitbo/myitbo': {}, // a sample: security questions
  'pages/login/customerService/customerService': { title: '客服中心', whiteBar: true },
  'pages/login/retrievePassword/retrievePassword': { title: '找回密码', whiteBar: true },
  'pages/login/passWord/passWord': { title: '修改密码', whiteBar: true },
  'pages/login/alipay': { title: '绑定手机号', whiteBar: true }, // after a login by Alipay or WeChat
  'pages/secure/secure': { title: '安全防范意识', whiteBar: true },
  'pages/secure/tip/tip': { title: '立即举报', whiteBar: true }, // reports a farm work or a worker
  'pages/setup/setup': { title: '设置', whiteBar: true },
  'pages/setup/aboutQlm/aboutQlm': { title: '关于青垄禾', whiteBar: true },
  'pages/setup/enterpriseCertification/enterpriseCertification': { title: '企业认证', whiteBar: true }, // a sample, from which nothing is sent
  'pages/setup/companyInformation/companyInformation': { title: '企业信息', whiteBar: true }, // only leads to the sample above
  'pages/setup/helpFeedback/helpFeedback': { title: '帮助与反馈' }, // the form that is sent; `feedback/feedback` is not
  'pages/setup/account': { title: '账号资料' },
  'pages/setup/helpFeedback/accountSecurity': { title: '账号安全' },
  'pages/setup/helpFeedback/editMobile': { title: '更换手机号', whiteBar: true }, // the newer form for it
  'pages/setup/helpFeedback/mobile': { title: '手机号' }, // only shows the phone number
  'pages/setup/helpFeedback/bindCard': { title: '银行卡' },
  'pages/setup/helpFeedback/cancellation': { title: '注销账号' },
  'pages/setup/helpFeedback/addbank': { title: '绑定银行卡' },
  'pages/setup/authentication/authentication': { title: '实名认证' }, // a person proves who they are
  'pages/setup/helpFeedback/changePhone/changePhone': {}, // an older form for a new phone number
  'pages/setup/helpFeedback/changePassword': { title: '密码', whiteBar: true },
  'pages/setup/helpFeedback/addEncryption': {}, // security questions
  'pages/setup/alipayPage/alipayPage': { title: '支付宝', whiteBar: true },
  'pages/setup/general': { title: '通用', whiteBar: true },
  'pages/setup/faceRecognition': {}, // tries out the face verification
  'pages/setup/code/code': { title: '邀请码' },
  'pages/setup/helpFeedback/algorithm/algorithm': { title: '算法' },

  // Home, lists, search and places
  'components/screenPopue/screenPopue': {}, // the form of the search filter
  'components/secondary/farming': {}, // empty
  'components/secondary/machinery-hor': {}, // a machine, as wide as the list
  'components/secondary/findPeople': {},
  'components/secondary/findPeopleVertical': {},
  'components/secondary/machinery-ver': {}, // a machine, in one of two columns
  'components/secondary/production-hor': {}, // a supplies product, as wide as the list
  'components/secondary/findWork': {},
  'components/secondary/findWorkVertic': {},
  'components/secondary/production-ver': {}, // a supplies product, in one of two columns
  'pages/choseCity/choseCity': { title: '城市选择', ownBar: true, whiteBar: true }, // tells the page below it
  'pages/index/index': { title: '青垄禾', root: true, tab: true, ownBar: true, noSwipeBack: true },
  'pages/index/city': { title: '定位', whiteBar: true }, // the city whose weather the app shows
  'pages/positioningAddress/positioningAddress': { title: '定位地址' }, // picks a place for a form
  'pages/positioningAddress/changeCity': {}, // the city in which that page searches
  'pages/searchCommon/searchCommon': { ownBar: true },
  'pages/secondaryPage/addressmach/addressmach': {}, // moves the machinery map to another city
  'pages/secondaryPage/nearbyAddress/nearbyAddress': { ownBar: true }, // the place around which the farm-work lists look
  'pages/weather/index': { title: '天气预报', ownBar: true },

  // The assistant
  'components/chart-item-someone/chart-item-someone': {}, // workers in an answer
  'components/chart-item-someone/someone-popup': {}, // what there is to know about a worker
  'components/chart-item-others/chart-item-others': {}, // what can be published, in an answer
  'components/chart-bot/zpop': {}, // the conversation inside a popup
  'components/chart-bot/zpop-item': {}, // the conversation itself
  'pages/index/fields': { ownBar: true, keyboardPans: true }, // an older assistant
  'pages/kbot/chat': { ownBar: true }, // an older assistant
  'pages/kbot/kbot': { ownBar: true, keyboardPans: true }, // an older assistant
  'pages/kbot/pop': { ownBar: true }, // the assistant of the tab bar
  'pages/kbot/kbotReport': { title: '举报反馈', noBounce: true, button: '我的反馈' },
  'pages/kbot/reportLiat/reportLiat': { title: '我的反馈' }, // reports of answers
  'pages/kbot/reportLiat/reportDetail': { title: '反馈详情' },
  'pages/kbot/ChatHistory': { ownBar: true },
  'pages/message/index': { ownBar: true }, // an older assistant

  // Machines and their hire
  'components/faringCommon/amachinery': {}, // a supplies product at a glance, not a machine
  'components/machineryList/machineryList': {}, // a hire in a list, for the owner of the machine
  'pages/agricultural-machinery-details/agricultural-machinery-details': { ownBar: true }, // a machine's own page, or a supplies product's
  'pages/agricultural-machinery-details/machineryList/machineryList': { title: '农机列表' },
  'pages/agricultural-machinery-details/machineDetail': { ownBar: true }, // a sample of a fertiliser's page
  'pages/agricultural-machinery-details/productSnapshot': { title: '商品快照', ownBar: true }, // a machine or a supplies product as it was when it was ordered
  'pages/identifyOrder/addLand/addLand': { title: '新增地块', whiteBar: true },
  'pages/identifyOrder/plotManagement/plotManagement': { title: '管理我的地块', ownBar: true, pullDown: true },
  'pages/identifyOrder/orderWark/orderWark': { title: '农机订单' }, // for whoever hires the machine
  'pages/identifyOrder/identifyOrder': { title: '确认订单', whiteBar: true }, // the hire checkout
  'pages/largescreen/largescreen': { title: '农机地图', whiteBar: true, wide: true }, // for a large screen in a hall
  'pages/management/management': { title: '农机管理', ownBar: true, whiteBar: true, reachBottom: 50 }, // the machines that a person hires out
  'pages/management/publishManag': { title: '发布农机', whiteBar: true },
  'pages/management/steer': { title: '添加驾驶证' }, // the driving licence
  'pages/management/editingMachinery': { title: '编辑', whiteBar: true }, // an owner's older form for a machine, with its papers
  'pages/management/newEditMachinery': { title: '编辑' }, // an owner's form for a machine
  'pages/mapLogin/mapLogin': {}, // draws the outline of a plot
  'pages/order/machineryOrder/machineryOrder': { title: '订单详情' }, // for the owner of the machine
  'pages/secondaryPage/machinery': { ownBar: true }, // machines to hire, or supplies to buy
  'pages/secondaryPage/machineryMap': { ownBar: true },
  'pages/secondaryPage/newMachineryMap/newMachineryMap': { title: '农机调度' },
  'pages/secondaryPage/pubOperations/pubOperations': { title: '发布农机作业' }, // somebody wants a machine to work on their land
  'pages/secondaryPage/homeDetail/homeDetail': { title: '作业详情' }, // a demand for machine work
  'pages/secondaryPage/myHoneWork/myHoneWork': { title: '我的农机作业' }, // the person's demands for machine work
  'pages/share/agriculturalMachineryDetails': { ownBar: true }, // a machine or a supplies product, for whoever opens its shared card

  // Farm work
  'components/faringCommon/faringCommon': {}, // a farm work with who has posted it
  'pages/evaluation/evaluation': { ownBar: true }, // a sample of a buyer's review
  'pages/farming/farming': { title: '农活详情', ownBar: true, whiteBar: true },
  'pages/farmWork/farmWork': { title: '发布农活', whiteBar: true }, // posts a farm work with all its terms
  'pages/farmWork/postWork/postWork': { title: '我的农活详情', ownBar: true }, // an order for farm work, for the publisher
  'pages/farmWork/finishWork/finishWork': {}, // a sample
  'pages/farmWork/newFarmWork': { title: '发布需求' }, // posts a farm work in a few words
  'pages/findFarm/findFarm': { title: '找农活列表' },
  'pages/findSomeone/findSomeone': { title: '人员详情', ownBar: true, whiteBar: true }, // a worker
  'pages/findWprk/findWprk': { title: '农活订单' }, // an order for farm work, for the worker
  'pages/mine/curriculumVitae/curriculumVitae': { title: '我的简历', ownBar: true, whiteBar: true },
  'pages/MyFarm/MyFarm': { title: '我的农活' }, // the farm works that a person has posted
  'pages/MyFarm/farmDetail': { title: '报名列表' },
  'pages/secondaryPage/busyFarming': { ownBar: true }, // people who take work, and work for them
  'pages/share/farmingShare': { title: '农活详情', ownBar: true },
  'pages/share/findSomeoneShare': { title: '人员详情', ownBar: true },
  'pages/talentMarket/index': { title: '人才市场', ownBar: true }, // a sample of a worker's profile

  // Supplies and farm produce
  'pages/agriculturalMaterialManagement/agriculturalMaterialManagement': { title: '农资管理' },
  'pages/agriculturalMaterialManagement/agriculturalMaterialManagementDetails': { title: '农资详情' },
  'pages/agriculturalMaterialManagement/agriculturalMaterialManagementEdit': { title: '编辑农资' },
  'pages/agriculturalProducts/agriculturalProducts': { title: '农产品价格展示' },
  'pages/amachinery/amachinery': { title: '确认下单' }, // the supplies checkout
  'pages/amachinery/addOrders': { title: '添加地址' },
  'pages/amachinery/management': { title: '收货地址' }, // the addresses to which supplies are sent
  'pages/amachinery/list': { title: '农资列表' }, // all supplies
  'pages/amachinery/shoppingCart': { title: '购物车', ownBar: true },
  'pages/amachinery/shopCommon/shopCommon': {}, // a sample of a bar with the sum of a purchase
  'pages/farmProduce/farmProduce': { ownBar: true }, // the market of farm produce
  'pages/farmProduce/singleDetail/singleDetail': { title: '商品详情' },
  'pages/FruitPage/FruitPage': {}, // one kind of farm produce, or what a search has found
  'pages/identifyOrder/orderCoupon/orderCoupon': { title: '优惠券' }, // picks a coupon for a checkout
  'pages/newYearGoods/newYearGoods': { title: '年货节', ownBar: true },

  // Orders, payment and after-sales
  'pages/amachinery/Invoicing': { title: '开发票' }, // a sample, from which nothing is sent
  'pages/amachinery/InvoicingDetail': {}, // a sample
  'pages/appraise/appraise': { title: '评价', whiteBar: true },
  'pages/appraise/newAppraise': { title: '评价' },
  'pages/appraise/applySales': { title: '申请协商' }, // money back for a farm work or a hire
  'pages/mine/pingjia': { title: '售后评价', whiteBar: true }, // rates how an after-sales case was handled
  'pages/mine/sales/sales': { title: '售后' }, // what a buyer of supplies wants back
  'pages/mine/sales/refund': {}, // asks for the money of a supplies order
  'pages/mine/sales/refundDetail': { title: '服务单详情' },
  'pages/mine/common/common': {}, // a sample of an order's card
  'pages/mine/sales/evaluate': { title: '满意度评价' }, // rates it too, and leads back to the case
  'pages/mine/bill/bill': { title: '账单', ownBar: true },
  'pages/mine/bill/billDetail': { title: '账单详情' },
  'pages/mine/refundList': { title: '退款/售后', noBounce: true, button: '官方客服' }, // all after-sales cases of a person
  'pages/mine/product': {}, // a sample of a supplies product's card
  'pages/order/order': {}, // ways to other pages, for whoever works on the app
  'pages/order/detail': { title: '订单详情' }, // a supplies order, for its buyer and for the shop
  'pages/order/sellDetail': {}, // a sample
  'pages/order/cancleOrder': { title: '取消订单' },
  'pages/order/refund': { title: '申请退款' }, // asks for the money of a supplies order, too
  'pages/order/assessment': { title: '评价', whiteBar: true }, // all that people say of a product or a machine
  'pages/order/logistics': { ownBar: true },
  'pages/order/logisticsServe': { title: '物流服务', whiteBar: true, button: '...' },
  'pages/order/complaints/complaints': { title: '物流投诉', whiteBar: true, button: '...' },
  'pages/order/complaints/comPlainDetail': { title: '常见问题', whiteBar: true }, // a question about parcels with its answer
  'pages/order/complaints/logList': { title: '物流投诉', whiteBar: true }, // what the person has complained about
  'pages/order-details/order-details': {}, // a sample of what an order holds and costs
  'pages/order-details-list/order-details-list': { root: true, tab: true, ownBar: true, whiteBar: true }, // the order centre
  'pages/orderManagement/index': { title: '订单管理' }, // an operator's ways to orders
  'pages/pay/pay': { title: '支付', ownBar: true },

  // Irrigation and water cards
  'pages/mine/map/map': {}, // all wells on a map
  'pages/mine/irrigationorder/irrigationorder': { title: '灌溉订单', whiteBar: true }, // the pumps that run on the person's water card
  'pages/mine/usermanagement/usermanagement': { title: '用户管理', whiteBar: true }, // what was paid into the water cards of an area
  'pages/mine/map/details': { title: '灌溉设备详情', ownBar: true, whiteBar: true }, // a well
  'pages/mine/waterCard/waterCard': { title: '灌溉卡' }, // a sample
  'pages/mine/waterCard/addCard': { title: '新增灌溉卡' }, // a form that nothing takes in yet
  'pages/mine/map/hydropower': { title: '水电明细', whiteBar: true }, // what each villager has used at a well
  'pages/mine/map/subsidiary': { title: '明细详情', whiteBar: true }, // what one villager has used there
  'pages/mine/mybalance/mybalance': { title: '我的余额' }, // of the water card
  'pages/mine/wellmanagement/wellmanagement': { title: '机井管理' },
  'pages/mine/mybalance/recharge': { title: '充值' }, // of one's own water card
  'pages/mine/mybalance/rechargeer': { title: '代充值' }, // of somebody else's
  'pages/mine/mybalance/scancode': { title: '扫码浇地' },
  'pages/pay/waterPay': { title: '支付' }, // of a recharge
  'pages/useWaterCard/index': { title: '灌溉设备卡使用教程', whiteBar: true },

  // Chats and notices
  'pages/chatPages/chatPages': { title: '消息', whiteBar: true }, // notices and conversations
  'pages/chatPages/chatPersonal/chatPersonal': { ownBar: true },
  'pages/chatPages/addPeople': { title: '加好友', whiteBar: true }, // looks for somebody, and shows nobody yet
  'pages/Contacts/Contacts': { title: '通讯录' }, // a sample
  'pages/message/message': { ownBar: true }, // the conversations on the instant-messaging service
  'pages/message/system': { title: '系统消息' }, // empty
  'pages/newFriend/newFriend': { title: '新朋友', whiteBar: true }, // a sample
  'pages/notice/orderNotice/orderNotice': { title: '订单通知' },
  'pages/notice/reportNotice/reportNotice': { title: '举报通知' },
  'pages/notice/reportNotice/reportDetil': { title: '举报详情' },
  'pages/tengxunIm/tengxunIm': { title: '即时聊天' }, // always empty; `message/message` has the conversations

  // The circle
  'pages/nongyouCircle/nongyouCircle': { root: true, tab: true, ownBar: true },
  'pages/nongyouCircle/releaseNongyouCircle': { title: '发布' },
  'pages/nongyouCircle/myNongyouCircle': { title: '我的农友圈', ownBar: true },
  'pages/nongyouCircle/nongyouCircleDetails': { title: '农友圈详情' },
  'pages/nongyouCircle/nongyouCircleDetailsShare': { title: '农友圈详情', ownBar: true },

  // News, knowledge, experts and land
  'pages/asExperts/asExperts': { title: '专家认证' },
  'pages/information/information-master/information-master': { title: '农业资讯', whiteBar: true }, // all categories
  'pages/information/information-to/information-to': { ownBar: true }, // one category
  'pages/information/report/report': { title: '立即举报' }, // reports a comment
  'pages/information/report/reportType': {},
  'pages/knowledge/knowledge': { ownBar: true }, // the names of a library's varieties
  'pages/knowledge/knowledge-base/knowledge-base': { title: '知识库', whiteBar: true },
  'pages/knowledge/breed/breed': { title: '详情', ownBar: true, whiteBar: true }, // an entry of the technical library
  'pages/knowledge/breed/new-breed': { title: '详情', ownBar: true, whiteBar: true }, // a variety
  'pages/knowledge/nodeKnow/nodeKnow': {}, // a sample of letters that follow the finger
  'pages/knowledge/knowledge-base/base-list': {}, // one category of the technical library
  'pages/knowledge/knowledge-base/new-base': { ownBar: true }, // the approved varieties
  'pages/landRent/landRent': { title: '找地需求', whiteBar: true },
  'pages/landRent/lendDetail/lendDetail': { title: '土地详情', whiteBar: true },
  'pages/landRent/publishLand/publishLand': { title: '发布土地', whiteBar: true },
  'pages/landRent/myLand/myLand': { title: '我发布的土地', whiteBar: true },
  'pages/medical/medical': { title: '陌上问诊' }, // the experts whom a farmer can ask
  'pages/medical/specialist/specialist': { ownBar: true },
  'pages/medical/advisory/advisory': { title: '咨询' },
  'pages/photoRecognition/photoRecognition': { title: '叶镜识物' },
  'pages/photoRecognition/logs/logs': { title: '搜索历史' },
  'pages/share/textualShare': { title: '资讯详情', ownBar: true },
  'pages/textual/textual': { title: '文章详情', ownBar: true, keyboardPans: true },

  // One’s own page and everybody’s profile
  'pages/businessCard/businessCard': { ownBar: true }, // an enterprise as others see it
  'pages/businessCard/hierarchy/hierarchy': {}, // the grades of enterprises
  'pages/feedback/feedback': { title: '帮助与反馈', whiteBar: true }, // a form that is not sent; `helpFeedback/helpFeedback` is
  'pages/history/history': { title: '历史记录', whiteBar: true }, // a sample
  'pages/index/beifen': { title: '我的', ownBar: true }, // a sample of every card
  'pages/map/map': {}, // tries out the phone's position
  'pages/mine/mine': { title: '我的', root: true, tab: true, ownBar: true },
  'pages/mine/like/like': { title: '点赞' },
  'pages/mine/like/collect': { title: '收藏' },
  'pages/mine/like/comment': { title: '评价' }, // what the person can still evaluate, and has evaluated
  'pages/mine/like/footprint': { title: '足迹' },
  'pages/mine/concernPage/concernPage': { title: '关注' },
  'pages/mine/coupon/coupon': { title: '优惠券' },
  'pages/personal-space/personal-space': { ownBar: true }, // a sample
  'pages/secondaryPage/shopStore': { ownBar: true }, // a shop
  'pages/secondaryPage/publisher': { title: '发布者信息', whiteBar: true },
  'pages/signIn/signIn': { title: '签到', whiteBar: true }, // nothing is kept of it, nor of the points
  'pages/signIn/mysigin': { title: '我的积分', whiteBar: true }, // a sample
  'pages/signIn/Pointsredemption': { title: '积分兑换', whiteBar: true },

  // Becoming a merchant
  'pages/settleIn/settleIn': { title: '入驻', ownBar: true },
  'pages/settleIn/person': { title: '个人入驻', ownBar: true },
  'pages/settleIn/businesses': { title: '个体户入驻', ownBar: true },
  'pages/settleIn/enterprise': { title: '企业入驻', ownBar: true },
  'pages/settleIn/result': { title: '入驻' },
  'pages/settleIn/pdfPage': {}, // an agreement on the web
  'pages/settleIn/protocol/protocol': { title: '商家入驻协议' },
  'pages/settleIn/detail/person': { ownBar: true },
  'pages/settleIn/detail/businesses': { ownBar: true },
  'pages/settleIn/detail/enterprise': { ownBar: true },

  // Operators
  'pages/agriculturalMachinery/index': { title: '农机信息', ownBar: true, whiteBar: true }, // all machines of the platform
  'pages/agriculturalMachinery/agriculturalMachineryEdit': { title: '编辑' }, // any machine
  'pages/farmingBusy/farmingBusy': { title: '农忙互助管理' }, // the farm works of everybody
  'pages/farmingBusy/addFarm/addFarm': { title: '新增农活' }, // posts a farm work in plain words
  'pages/farmingBusy/farmdeatil/farmdeatil': { title: '农活详情' },
  'pages/mine/mybalance/lrrigationquery': { title: '农业需求审核' }, // reviews posted farm works
  'pages/mine/mybalance/acredgf': { title: '需求审核详情' }, // reviews one of them
  'pages/mine/auditView/auditView': {}, // the way to all that operators do
  'pages/mine/auditView/download/download': { title: 'app数据' }, // how many people use the app
  'pages/mine/auditView/examine/examine': { title: '审核数据' }, // what waits for operators
  'pages/nongyouCircle/nongyouCircleManage': { title: '农友圈管理', ownBar: true }, // takes posts down and puts them up again
  'pages/nongyouCircle/nongyouCircleEdit': { title: '修改农友圈' },
  'pages/nongyouCircle/index': { title: '农友圈' }, // an operator's ways to what was posted
  'pages/nongyouCircle/nongyouCirclepoli': { ownBar: true }, // every time a post was handed in
  'pages/nongyouCircle/nongyouCircleDetailssp': { title: '农友圈审核' }, // reviews one of them
  'pages/tabBar/function/function': {}, // what operators review and manage
}
