import pageFiles, { links } from 'virtual:page-files'
import { isReplaced, keepQuiet } from './missingCode'
import { entryPage } from './pageTable'
import { onStep, topPage } from './stack'
import { tabs } from './tabs'

/** Pages that this module has already tried to load. If that failed, they are loaded when they are opened. */
const tried = new Set<string>()
let fetching = false

const savesData = () => (navigator as { connection?: { saveData?: boolean } }).connection?.saveData

/** The next page that the current one links to and whose code has not been loaded. */
function nextPage() {
  const { path, settings } = topPage.value!
  return [...(settings.tab ? tabs.map(tab => tab.path) : []), ...(links[path] ?? [])].find(one => one !== path && !tried.has(one) && pageFiles[one])
}

/**
 * Loads the code of the pages that the current page links to, one after the other, so that they open faster on a weak network.
 * Waits until the network has been idle for a second, except on the entry page, which loads nothing else.
 */
export function prefetchLinkedPages() {
  let timer: ReturnType<typeof setTimeout> | undefined
  const wait = () => {
    clearTimeout(timer)
    timer = setTimeout(fetchNext, topPage.value?.path === entryPage ? 0 : 1000)
  }
  async function fetchNext() {
    const path = fetching || isReplaced.value || savesData() ? undefined : nextPage()
    if (!path) return
    tried.add(path)
    fetching = true
    await pageFiles[path]!().catch(keepQuiet)
    fetching = false
    wait()
  }
  onStep(wait)
  new PerformanceObserver(wait).observe({ type: 'resource' })
}
