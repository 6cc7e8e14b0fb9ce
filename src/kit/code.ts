/** The files of the app that are there or on their way, by address. */
const files = new Map<string, Promise<unknown>>()
for (const one of document.querySelectorAll<HTMLLinkElement & HTMLScriptElement>('link[rel=stylesheet], link[rel=modulepreload], script[type=module]')) {
  files.set(one.href || one.src, Promise.resolve())
}

/** The browser remembers failed preloads, too. It only forgets them for requests without cookies. */
async function fetchAgain(address: string) {
  const reply = await fetch(address, { credentials: 'omit' })
  if (!reply.ok) throw new Error(`${reply.status} ${address}`)
  // Only a whole file stays in the browser's cache
  await reply.blob()
}

const createLink = (link: Partial<HTMLLinkElement>) => Object.assign(document.createElement('link'), { crossOrigin: '', ...link })

const loadScript = (href: string) => new Promise<unknown>((resolve, reject) => {
  document.head.append(createLink({ rel: 'preload', as: 'fetch', href, onload: resolve, onerror: () => fetchAgain(href).then(resolve, reject) }))
})

const loadStyles = (href: string) => new Promise<unknown>((resolve, reject) => {
  const link = createLink({ rel: 'stylesheet', href, onload: resolve, onerror: () => reject(new Error(`No styles at ${href}`)) })
  // Takes the place of one that has failed, because the order of styles matters
  const failed = [...document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')].find(one => one.href === href)
  if (failed) failed.replaceWith(link)
  else document.head.append(link)
})

function bring(address: string) {
  const file = files.get(address) ?? (address.endsWith('.css') ? loadStyles : loadScript)(address)
  files.set(address, file)
  file.catch(() => files.delete(address))
  return file
}

/** The build puts this function behind each `import()`, with the files that the code needs; `from` is the address of the code that imports it. */
export async function importCode<T>(load: () => Promise<T>, needed: string[], from: string): Promise<T> {
  try {
    await Promise.all(needed.map(file => bring(new URL(file, from).href)))
    return await load()
  } catch (error) {
    dispatchEvent(Object.assign(new Event('vite:preloadError'), { payload: error }))
    throw error
  }
}
