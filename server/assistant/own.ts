import type { AssistantCommand } from '../../src/domain/assistant'
import { jobsOf } from '../rules/enrolments'
import { hiresOf } from '../rules/hireOrders'
import { purchasesOf } from '../rules/supplyOrders'
import { type Reply, say, type Thought } from './question'

const centre = '/pages/order-details-list/order-details-list'

const list = (itemType: Reply['itemType'], orders: { id: string }[], cont: string, nothing: string): Reply =>
  (orders.length ? { itemType, cont, ids: orders.map(one => one.id).join() } : say(nothing))

/** What the person has ordered, hired and promised to do. */
export const findOrders: Thought = ({ text, db, user }) => {
  if (!/订单|我.{0,4}(报名|接|应).{0,3}(活|工)|我(买|租|约)的|发货|快递|物流/.test(text)) return undefined
  if (!user) return say('登录以后，我就能帮您查订单了。')
  if (/农活|报名|接的|应的/.test(text)) {
    return list('orderb', jobsOf(db, user), '您报名和受邀的农活：', '您还没有报名过农活。对我说“附近有什么农活”，我帮您找。')
  }
  if (/农机|租|机器|约/.test(text)) return list('orderm', hiresOf(db, user), '您的农机订单：', '您还没有租过农机。对我说“找收割机”，我帮您找。')
  if (/农资|买|发货|快递|物流/.test(text)) return list('ordera', purchasesOf(db, user), '您的农资订单：', '您还没有买过农资。对我说“找化肥”，我帮您找。')
  const command = [{ commandType: '页面', commandName: '订单中心', commandWord: '去看看', page: centre }]
  return { itemType: 'command', cont: '您的订单都在订单中心。', command }
}

const pages: [RegExp, string, string][] = [
  [/首页|主页/, '首页', '/pages/index/index'],
  [/退款|退货|售后/, '退款和售后', '/pages/mine/refundList'],
  [/付款|支付/, '订单中心', centre],
  [/购物车/, '购物车', '/pages/amachinery/shoppingCart'],
  [/农资管理|商品管理|我的商品/, '农资管理', '/pages/agriculturalMaterialManagement/agriculturalMaterialManagement'],
  [/收货地址|地址管理/, '收货地址', '/pages/amachinery/management'],
  [/地块/, '我的地块', '/pages/identifyOrder/plotManagement/plotManagement'],
  [/我的土地|取消出租|我(出租|转让|发布)的(地|土地)/, '我的土地', '/pages/landRent/myLand/myLand'],
  [/账单|收支|提现/, '账单', '/pages/mine/bill/bill'],
  [/入驻|收款/, '商家入驻', '/pages/settleIn/settleIn'],
  [/优惠券/, '优惠券', '/pages/mine/coupon/coupon'],
  [/签到|积分/, '签到', '/pages/signIn/signIn'],
  [/我的(农机|机器)/, '我的农机', '/pages/management/management'],
  [/我的(水卡|灌溉卡)/, '我的水卡', '/pages/mine/waterCard/waterCard'],
  [/水卡|灌溉卡|余额|充值/, '水卡余额', '/pages/mine/mybalance/mybalance'],
  [/灌溉订单|正在(灌溉|浇地)|结束(灌溉|浇地)/, '灌溉订单', '/pages/mine/irrigationorder/irrigationorder'],
  [/机井|打开水泵|开泵/, '机井管理', '/pages/mine/wellmanagement/wellmanagement'],
  [/我的农活|我发布的/, '我的农活', '/pages/MyFarm/MyFarm'],
  [/简历/, '我的简历', '/pages/mine/curriculumVitae/curriculumVitae'],
  [/农友圈|朋友圈/, '农友圈', '/pages/nongyouCircle/nongyouCircle'],
  [/跳[转到].*资讯/, '农业资讯', '/pages/information/information-master/information-master'],
  [/知识库/, '知识库', '/pages/knowledge/knowledge-base/knowledge-base'],
  [/专家|问诊/, '陌上问诊', '/pages/medical/medical'],
  [/实名|认证/, '实名认证', '/pages/setup/authentication/authentication'],
  [/密码|手机号|账号/, '账号安全', '/pages/setup/helpFeedback/accountSecurity'],
  [/设置/, '设置', '/pages/setup/setup'],
  [/客服|投诉|人工/, '客服中心', '/pages/login/customerService/customerService'],
  [/消息|聊天/, '消息', '/pages/chatPages/chatPages'],
  [/个人中心|我的页面/, '我的', '/pages/mine/mine'],
]

/** Ways into the rest of the app. */
export const showPage: Thought = ({ text }) => {
  const found = pages.filter(([form]) => form.test(text))
  if (!found.length) return undefined
  const command = found.map(([, commandName, page]): AssistantCommand => ({ commandType: '页面', commandName, commandWord: '打开', page }))
  return { itemType: 'command', cont: '点下面就能打开：', command }
}

/** Who has not proved who they are is led there before they write a farm work. */
export const helpPublish: Thought = ({ text, user }) => {
  if (!/发布|登记|写简历|填简历|发个?(农机|农活|简历)|出租/.test(text)) return undefined
  const what = ['农活', '农机', '简历'].find(one => text.includes(one)) ?? (/机|出租/.test(text) ? '农机' : '发布')
  if (what !== '农活' || user?.verified) return { itemType: 'others', cont: what }
  return {
    itemType: 'command',
    cont: '发布农活要先通过实名认证，一两分钟就好。',
    command: [{ commandType: '发布农活', commandName: '发布农活', page: '/pages/farmWork/farmWork', certification: 0 }],
  }
}
