import { defineComponent, getCurrentInstance, h, type Component } from 'vue'
import { useLayer } from '../page'

/**
 * Vant's popups as pages get them: a back press closes the one that opened last, as a tap beside it would.
 * Pages just write the tag; nothing has to be said about back presses there.
 */
export const closedByBack = (control: Component) =>
  defineComponent({
    inheritAttrs: false,
    props: { show: Boolean },
    emits: ['update:show'],
    setup(props, { attrs, slots, emit }) {
      const instance = getCurrentInstance()
      useLayer(
        () => props.show,
        () => {
          emit('update:show', false)
          // A page that only listens for the closing turns the popup off itself
          if (!instance?.vnode.props?.['onUpdate:show']) (attrs.onClose as (() => void) | undefined)?.()
        },
      )
      // The control carries the styles of the page that writes its tag, as it would without this wrapping
      const scope = instance?.vnode.scopeId ? { [instance.vnode.scopeId]: '' } : {}
      return () => h(control, { ...attrs, ...scope, 'show': props.show, 'onUpdate:show': (show: boolean) => emit('update:show', show) }, slots)
    },
  })
