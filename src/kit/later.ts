import { defineAsyncComponent, type Component } from 'vue'

type Load = () => Promise<{ default: Component }>

const parts = new Set<Load>()

/** A part that a page shows later, if at all: its code does not hold up the page. It comes once the line is quiet, or when it is needed. */
export function laterPart<T extends Component>(load: () => Promise<{ default: T }>): T {
  parts.add(load)
  return defineAsyncComponent(load) as unknown as T
}

/** The next part whose code has not been fetched. */
export function takePart(): Load | undefined {
  const [part] = parts
  if (part) parts.delete(part)
  return part
}
