import pageFiles, { links } from 'virtual:page-files'
import { entryPage } from './pageTable'
import { onStep, topPage } from './stack'
import { tabs } from './tabs'

/** Each page is asked for once: one that did not come is asked for again when it is opened. */
const asked = new Set<string>()
let fetching = false

/** Nobody waits for the code that is on its way, so nobody has to hear that it did not come. */
export const isFetchingAhead = () => fetching

const savesData = () => (navigator as { connection?: { saveData?: boolean } }).connection?.saveData

/** The next page that can be reached from the one on top and has not been fetched. */
function nextPage() {
  const { path, settings } = topPage.value!
  return [...(settings.tab ? tabs.map(tab => tab.path) : []), ...(links[path] ?? [])].find(one => one !== path && !asked.has(one) && pageFiles[one])
}

/**
 * Fetches the code of the pages to which the one on top leads, one after the other, so that a tap on a weak signal waits for the data alone.
 * It does so when nothing has come in for a second; on the entry page nobody waits for anything but the app itself.
 */
export function fetchAhead() {
  let timer: ReturnType<typeof setTimeout> | undefined
  const wait = () => {
    clearTimeout(timer)
    timer = setTimeout(fetchNext, topPage.value?.path === entryPage ? 0 : 1000)
  }
  async function fetchNext() {
    const path = fetching || savesData() ? undefined : nextPage()
    if (!path) return
    asked.add(path)
    fetching = true
    await pageFiles[path]!().catch(() => {})
    fetching = false
    wait()
  }
  onStep(wait)
  new PerformanceObserver(wait).observe({ type: 'resource' })
}
