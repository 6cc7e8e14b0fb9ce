/** The files of the app that are there or on their way, by address. */
const files = new Map<string, Promise<unknown>>()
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
  link.onerror = () => {
    link.remove()
    reject(new Error(`No styles at ${href}`))
  }
  document.head.append(link)
})

function bring(address: string) {
  const file = files.get(address) ?? (address.endsWith('.css') ? addStyles : fetchScript)(address)
  files.set(address, file)
  file.catch(() => files.delete(address))
  return file
}

/** The build puts this function behind each `import()`, with the files that the code needs; `from` is the address of the code that imports it. */
export async function importCode<T>(load: () => Promise<T>, needed: string[] = [], from = location.href): Promise<T> {
  try {
    await Promise.all(needed.map(file => bring(new URL(file, from).href)))
    return await load()
  } catch (error) {
    dispatchEvent(Object.assign(new Event('vite:preloadError'), { payload: error }))
    throw error
  }
}
