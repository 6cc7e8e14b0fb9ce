import { type FunctionalComponent, h } from 'vue'
import { Stepper } from 'vant/es/stepper'
import 'vant/es/stepper/style/index'
import { named } from './named'

/**
 * Vant's own width has room for three large digits. Longer numbers, such as 12800 mu, widen the field. A held button counts once: otherwise it
 * would go on counting under a finger that scrolls the page slowly.
 */
const asWideAsNumber: FunctionalComponent = (_, { attrs }) => {
  const { length } = String(attrs.modelValue ?? attrs['model-value'] ?? '')
  return h(Stepper, { longPress: false, ...length > 3 && { inputWidth: `${length + 0.5}ch` }, ...attrs })
}
asWideAsNumber.inheritAttrs = false

export default named(asWideAsNumber, ({ max }) => ({
  '.van-stepper__minus': { 'aria-label': '减少' },
  // Without a limit, Vant writes "Infinity"
  '.van-stepper__input': { 'aria-label': '数量', 'aria-valuemax': String(max ?? '') },
  '.van-stepper__plus': { 'aria-label': '增加' },
}))
