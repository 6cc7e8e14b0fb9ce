import { isSafari } from './platform'

/** The pages have no room for larger letters. */
const largest = 1.3

/** The size of letters that a font gives, in px. */
function sizeOf(font: string) {
  const probe = document.body.appendChild(document.createElement('i'))
  probe.style.font = font
  const size = parseFloat(getComputedStyle(probe).fontSize)
  probe.remove()
  return size
}

/**
 * Makes all letters as large as the user has set on the phone. Safari tells that size with a font of its own. Chrome tells it with the size
 * `medium`, because `index.html` asks for that. Web views on Android do all this by themselves.
 */
export function followLetterSize() {
  const wanted = isSafari() ? sizeOf('-apple-system-body') / sizeOf('17px serif') : sizeOf('medium serif') / sizeOf('16px serif')
  const size = Math.min(Math.max(wanted, 1), largest)
  // Older versions of Chrome tell nothing, but enlarge long texts, unless a size is set
  document.documentElement.style.setProperty('-webkit-text-size-adjust', isSafari() || size > 1 ? `${size * 100}%` : '')
}
