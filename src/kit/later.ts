import { defineAsyncComponent, type Component } from 'vue'

/** A part of a page whose code comes when it is first shown. What a lost network has kept away is asked for again by the next tap. */
export const laterPart = <T extends Component>(loader: () => Promise<{ default: T }>) => defineAsyncComponent({
  loader,
  onError: (_, again) => addEventListener('click', again, { once: true }),
}) as unknown as T
