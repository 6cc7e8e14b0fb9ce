import { Stepper } from 'vant/es/stepper'
import 'vant/es/stepper/style/index'
import { named } from './named'

export default named(Stepper, () => ({
  '.van-stepper__minus': { 'aria-label': '减少' },
  '.van-stepper__input': { 'aria-label': '数量' },
  '.van-stepper__plus': { 'aria-label': '增加' },
}))
