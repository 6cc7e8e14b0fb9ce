import { type FunctionalComponent, h } from 'vue'
import { Stepper } from 'vant/es/stepper'
import 'vant/es/stepper/style/index'
import { named } from './named'

let start: Touch
/** Vant goes on counting while a finger that began on a button scrolls the page or moves elsewhere. */
const endOnMove = {
  onTouchstartPassive: ({ changedTouches }: TouchEvent) => (start = changedTouches[0]!),
  onTouchmovePassive({ changedTouches, target }: TouchEvent) {
    const { clientX, clientY } = changedTouches[0]!
    if (Math.hypot(clientX - start.clientX, clientY - start.clientY) > 10) target!.dispatchEvent(new Event('touchcancel'))
  },
}

/** Vant's own width has room for three large digits. Longer numbers, such as 12800 mu, widen the field. */
const asWideAsNumber: FunctionalComponent = (_, { attrs }) => {
  const { length } = String(attrs.modelValue ?? attrs['model-value'] ?? '')
  return h(Stepper, { ...endOnMove, ...length > 3 && { inputWidth: `${length + 0.5}ch` }, ...attrs })
}
asWideAsNumber.inheritAttrs = false

export default named(asWideAsNumber, ({ max }) => ({
  '.van-stepper__minus': { 'aria-label': '减少' },
  // Without a limit, Vant writes "Infinity"
  '.van-stepper__input': { 'aria-label': '数量', 'aria-valuemax': String(max ?? '') },
  '.van-stepper__plus': { 'aria-label': '增加' },
}))
