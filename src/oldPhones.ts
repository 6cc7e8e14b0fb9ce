import 'core-js/es/array/at'
import 'core-js/es/array/find-last'
import 'core-js/es/array/find-last-index'
import 'core-js/es/array/to-reversed'
import 'core-js/es/array/to-sorted'
import 'core-js/es/array/to-spliced'
import 'core-js/es/object/has-own'
import 'core-js/es/string/at'
import 'core-js/es/string/replace-all'
import { ResizeObserver } from '@juggle/resize-observer'

/* What browsers of before 2023 lack. Only they load this file, before the app starts. */

window.ResizeObserver ??= ResizeObserver

// Without container units, styles read the size of their page from variables
if (!CSS.supports('width', '1cqw')) {
  const setSize = ({ style }: HTMLElement, width: number, height: number) => {
    style.setProperty('--cqw', `${width / 100}px`)
    style.setProperty('--cqh', `${height / 100}px`)
  }
  setSize(document.documentElement, innerWidth, innerHeight)
  const sizes = new window.ResizeObserver(entries => {
    for (const { target, contentRect } of entries) setSize(target as HTMLElement, contentRect.width, contentRect.height)
  })
  new MutationObserver(changes => {
    for (const { addedNodes } of changes) {
      for (const node of addedNodes) if (node instanceof HTMLElement) node.querySelectorAll('.page-window').forEach(page => sizes.observe(page))
    }
  }).observe(document, { childList: true, subtree: true })
}

// Without `inert`, a form could be changed while it is sent, and the change would be lost. Vue writes "true" or "false" into the attribute here
if (!('inert' in HTMLElement.prototype)) {
  document.head.append(Object.assign(document.createElement('style'), { textContent: '[inert]:not([inert=false]) { pointer-events: none }' }))
}
