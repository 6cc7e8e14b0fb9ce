/** The files of the app that are there or on their way, by address. The script in `index.html` has begun with the first ones. */
const { codeFiles: files = new Map() } = window as { codeFiles?: Map<string, Promise<unknown>> }
for (const one of document.querySelectorAll<HTMLLinkElement & HTMLScriptElement>('link[rel=stylesheet], link[rel=modulepreload], script[type=module]')) {
  files.set(one.href || one.src, Promise.resolve())
}

const fetchScript = async (address: string) => {
  const reply = await fetch(address)
  if (!reply.ok) throw new Error(`${reply.status} ${address}`)
  // Only a whole file stays in the browser's cache
  await reply.blob()
}

const addStyles = (href: string) => new Promise((resolve, reject) => {
  const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', crossOrigin: '', href, onload: resolve })
  link.onerror = () => reject(new Error(`No styles at ${href}`))
  // Takes the place of a link that has failed, because the order of styles matters
  const failed = [...document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')].find(one => one.href === href)
  if (failed) failed.replaceWith(link)
  else document.head.append(link)
})

function bring(address: string) {
  const file = files.get(address) ?? (address.endsWith('.css') ? addStyles : fetchScript)(address)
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
