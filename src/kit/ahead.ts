import pageFiles, { links } from 'virtual:page-files'
import { takePart } from './later'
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
  const next = [...(settings.tab ? tabs.map(tab => tab.path) : []), ...(links[path] ?? [])].find(one => one !== path && !asked.has(one) && pageFiles[one])
  if (next) asked.add(next)
  return next && pageFiles[next]
}

const isEntry = () => topPage.value?.path === entryPage

/**
 * Fetches the code of later parts, and of the pages to which the one on top leads, one after the other, so that a tap on a weak signal
 * waits for the data alone. It does so when nothing has come in for a second; on the entry page at once, and only what comes next.
 */
export function fetchAhead() {
  let timer: ReturnType<typeof setTimeout> | undefined
  const wait = () => {
    clearTimeout(timer)
    timer = setTimeout(fetchNext, isEntry() ? 0 : 1000)
  }
  async function fetchNext() {
    if (fetching || savesData()) return
    const load = (isEntry() ? undefined : takePart()) ?? nextPage()
    if (!load) return
    fetching = true
    await load().catch(() => {})
    fetching = false
    wait()
  }
  onStep(wait)
  new PerformanceObserver(wait).observe({ type: 'resource' })
}
