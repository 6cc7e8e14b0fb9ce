import { defineComponent, getCurrentInstance, h, shallowRef, watch, type Component, type PropType } from 'vue'
import { useLayer, usePageWindow } from '../page'

/**
 * Vant's popups as pages get them: a back press closes the one that opened last, as a tap beside it would.
 * They lie over the whole page, also when they are written in a box that nothing reaches out of, such as a card of a list.
 * Pages just write the tag; nothing has to be said about either there. Where a tap beside it does more than close it,
 * `@back` says what a back press does instead.
 */
export const closedByBack = (control: Component) =>
  defineComponent({
    inheritAttrs: false,
    props: { show: Boolean, onBack: Function as PropType<() => void> },
    emits: ['update:show'],
    setup(props, { attrs, slots, emit }) {
      const instance = getCurrentInstance()
      const listensToShow = () => !!instance?.vnode.props?.['onUpdate:show']
      useLayer(
        // One that nobody can close, such as a hint, is not in the way of a back press
        () => props.show && (listensToShow() || !!attrs.onClose),
        () => {
          if (props.onBack) return props.onBack()
          emit('update:show', false)
          // A page that only listens for the closing turns the popup off itself
          if (!listensToShow()) (attrs.onClose as (() => void) | undefined)?.()
        },
      )
      const pageWindow = usePageWindow()
      const teleport = shallowRef<HTMLElement>()
      let openedAt = 0
      watch(() => props.show, isOpen => {
        if (!isOpen) return
        // Only when it opens: one that moved while it is open would be built anew
        teleport.value = pageWindow()
        openedAt = performance.now()
      }, { immediate: true })
      // The second half of the double tap that opened it lands beside it; a slow phone hears of it late
      const beforeClose = (button?: string) => ['confirm', 'cancel'].includes(button!) || (window.event?.timeStamp ?? performance.now()) - openedAt > 300
      // The control carries the styles of the page that writes its tag, as it would without this wrapping
      const scope = instance?.vnode.scopeId ? { [instance.vnode.scopeId]: '' } : {}
      return () => h(control, { beforeClose, 'teleport': teleport.value, ...attrs, ...scope, 'show': props.show, 'onUpdate:show': (show: boolean) => emit('update:show', show) }, slots)
    },
  })
