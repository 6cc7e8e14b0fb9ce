import { defineAsyncComponent, h, ref, type Component } from 'vue'
import { keepQuiet } from './missingCode'
import partFault from './partFault.vue'

/**
 * A component whose code is loaded when it is first shown. If that fails, it says so, and the next tap tries again. Until the code has
 * arrived, `before` is shown, with the fault in its slot.
 */
export function lazyPart<T extends Component>(loader: () => Promise<{ default: T }>, before?: Component) {
  const isMissing = ref(false)
  const fault = () => (isMissing.value ? h(partFault) : undefined)
  return defineAsyncComponent({
    loader,
    delay: 0,
    loadingComponent: () => (before ? h(before, fault) : fault()),
    onError(error, again) {
      keepQuiet(error)
      isMissing.value = true
      addEventListener('click', again, { once: true })
    },
  }) as unknown as T
}
