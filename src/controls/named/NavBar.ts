import { NavBar } from 'vant/es/nav-bar'
import 'vant/es/nav-bar/style/index'
import { named } from './named'

export default named(NavBar, ({ onClickRight }) => ({
  '.van-nav-bar__left': { role: 'button' },
  '.van-nav-bar__arrow': { 'role': 'img', 'aria-label': '返回' },
  '.van-nav-bar__right': { role: onClickRight ? 'button' : '' },
}))
