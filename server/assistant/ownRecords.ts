import { enrolledWorksOf } from '../rules/enrolments'
import { hiresOf } from '../rules/hireOrders'
import { supplyOrdersOf } from '../rules/supplyOrders'
import { pages } from './pages'
import { sayWithLinks, type Reply, say, type AnswerFunction } from './question'

const signInFirst = say('登录以后，我就能帮您查订单了。')

const list = (itemType: Reply['itemType'], orders: { id: string }[], cont: string, nothing: string): Reply =>
  (orders.length ? { itemType, cont, ids: orders.map(one => one.id).join() } : say(nothing))

export const findJobs: AnswerFunction = ({ db, user }) => (user
  ? list('orderb', enrolledWorksOf(db, user), '您报名和受邀的农活：', '您还没有报名过农活。对我说“附近有什么农活”，我帮您找。')
  : signInFirst)

export const findHires: AnswerFunction = ({ db, user }) => (user
  ? list('orderm', hiresOf(db, user), '您的农机订单：', '您还没有租过农机。对我说“找收割机”，我帮您找。')
  : signInFirst)

export const findPurchases: AnswerFunction = ({ db, user }) => (user
  ? list('ordera', supplyOrdersOf(db, user), '您的农资订单：', '您还没有买过农资。对我说“找化肥”，我帮您找。')
  : signInFirst)

export const showOrders: AnswerFunction = ({ user }) =>
  (user ? sayWithLinks('您的订单都在这里：', ['订单', '/pages/order-details-list/order-details-list']) : signInFirst)

export const showRefunds: AnswerFunction = () =>
  sayWithLinks('退款、退货和售后都在这里：', ['退款/售后', '/pages/mine/refundList'], ['订单', '/pages/order-details-list/order-details-list'])

export const showOwnWorks: AnswerFunction = () => sayWithLinks('您发布的农活都在这里，谁报了名也能看到：', ['我的农活', '/pages/MyFarm/MyFarm'])

export const showOwnMachines: AnswerFunction = () => sayWithLinks('您的农机都在这里：', ['我的农机', '/pages/management/management'])

/** Links to the pages that the question names. */
export const showPage: AnswerFunction = ({ plain }) =>
  sayWithLinks('点下面就能打开：', ...pages.filter(([form]) => form.test(plain)).map(([, name, page]): [string, string] => [name, page]))
