import { type Component, type FunctionalComponent, h, type VNode } from 'vue'

/**
 * Wraps a Vant control that doesn't tell screen readers what its buttons are. `names` are attributes for its parts, by their CSS
 * selector. Pages write Vant's tag as usual; the build replaces it with the wrapped one.
 */
export function named(control: Component, names: (attrs: Record<string, unknown>) => Record<string, Record<string, string>>) {
  const wrapped: FunctionalComponent = (_, { attrs, slots }) => {
    const setNames = ({ el }: VNode) => {
      for (const [part, attributes] of Object.entries(names(attrs))) {
        for (const [name, value] of Object.entries(attributes)) (el as Element).querySelector(part)?.setAttribute(name, value)
      }
    }
    return h(control, { ...attrs, onVnodeMounted: setNames, onVnodeUpdated: setNames }, slots)
  }
  wrapped.inheritAttrs = false
  return wrapped
}
