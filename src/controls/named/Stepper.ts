import { Stepper } from 'vant/es/stepper'
import 'vant/es/stepper/style/index'
import { named } from './named'

export default named(Stepper, ({ max }) => ({
  '.van-stepper__minus': { 'aria-label': '减少' },
  // Without a limit, Vant writes "Infinity"
  '.van-stepper__input': { 'aria-label': '数量', 'aria-valuemax': String(max ?? '') },
  '.van-stepper__plus': { 'aria-label': '增加' },
}))
