import { defineComponent, getCurrentInstance, h, nextTick, shallowRef, useId, watch, type Component, type PropType } from 'vue'
import { useLayer, usePageWindow } from '../page'
import { usePopupFocus } from '../popupFocus'

/**
 * Wraps Vant's popups for use in pages. A back press closes the newest open popup, or calls its `@back` listener. The popup is
 * attached to the page, because inside of a card, for example, it would be cut off. Pages write Vant's tag as usual; the build
 * replaces it with the wrapped one.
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
        // A back press ignores popups that the user can't close
        () => props.show && (listensToShow() || !!attrs.onClose),
        () => {
          if (props.onBack) return props.onBack()
          emit('update:show', false)
          // Some pages listen only to `close` and hide the popup themselves
          if (!listensToShow()) (attrs.onClose as (() => void) | undefined)?.()
        },
      )
      const pageWindow = usePageWindow()
      const id = useId()
      const popup = () => document.getElementById(id)
      const teleport = shallowRef<HTMLElement>()
      watch(() => props.show, isOpen => {
        if (!isOpen) return
        // Set only when the popup opens, because moving an open one would build it again
        teleport.value = pageWindow()
        void nextTick(() => popup()?.querySelector('.van-popup__close-icon')?.setAttribute('aria-label', '关闭'))
      }, { immediate: true })
      // A popup without an overlay doesn't keep the user from the page
      usePopupFocus(() => props.show && attrs.overlay !== false, popup)
      // Scoped styles of the page apply to the popup only if it carries the page's scope id
      const scope = instance?.vnode.scopeId ? { [instance.vnode.scopeId]: '' } : {}
      return () => h(control, {
        id, 'teleport': teleport.value, 'closeOnPopstate': false, ...attrs, ...scope,
        'overlayProps': attrs['close-on-click-overlay'] === false ? undefined : { title: '关闭' },
        'show': props.show, 'onUpdate:show': (show: boolean) => emit('update:show', show),
      }, slots)
    },
  })
