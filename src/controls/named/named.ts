import { type Component, type FunctionalComponent, h, type VNode } from 'vue'

/**
 * Wraps a Vant control that doesn't tell screen readers what its parts are. `namesFor` returns attributes for the parts, by their CSS
 * selector; an empty text removes the attribute. Pages write Vant's tag as usual; the build replaces it with the wrapped one.
 */
export function named(control: Component, namesFor: (attrs: Record<string, unknown>) => Record<string, Record<string, string>>) {
  const wrapped: FunctionalComponent = (_, { attrs, slots }) => {
    const setNames = ({ el }: VNode) => {
      for (const [selector, names] of Object.entries(namesFor(attrs))) {
        const part = (el as Element).querySelector(selector)
        for (const [name, value] of Object.entries(names)) {
          if (value) part?.setAttribute(name, value)
          else part?.removeAttribute(name)
        }
      }
    }
    return h(control, { ...attrs, onVnodeMounted: setNames, onVnodeUpdated: setNames }, slots)
  }
  wrapped.inheritAttrs = false
  return wrapped
}
