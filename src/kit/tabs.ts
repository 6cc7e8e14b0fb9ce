import circleOn from '@/static/img/tab/circle-on.svg'
import circle from '@/static/img/tab/circle.svg'
import homeOn from '@/static/img/tab/home-on.svg'
import home from '@/static/img/tab/home.svg'
import mineOn from '@/static/img/tab/mine-on.svg'
import mine from '@/static/img/tab/mine.svg'
import orderOn from '@/static/img/tab/order-on.svg'
import order from '@/static/img/tab/order.svg'
import type { PagePath } from './pageTable'

export const tabs: { path: PagePath; text: string; icon: string; selectedIcon: string }[] = [
  { path: 'pages/index/index', text: '首页', icon: home, selectedIcon: homeOn },
  { path: 'pages/nongyouCircle/nongyouCircle', text: '农友圈', icon: circle, selectedIcon: circleOn },
  { path: 'pages/order-details-list/order-details-list', text: '订单', icon: order, selectedIcon: orderOn },
  { path: 'pages/mine/mine', text: '我的', icon: mine, selectedIcon: mineOn },
]

let pressCentre: () => void = () => {}

export function onCentreButton(press: () => void) {
  pressCentre = press
}

export const pressCentreButton = () => pressCentre()
