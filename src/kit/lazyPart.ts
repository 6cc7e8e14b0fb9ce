import { defineAsyncComponent, type Component } from 'vue'

/** A component whose code is loaded when it is first shown. If that fails, the next tap tries again. */
export const lazyPart = <T extends Component>(loader: () => Promise<{ default: T }>) => defineAsyncComponent({
  loader,
  onError: (_, again) => addEventListener('click', again, { once: true }),
}) as unknown as T
