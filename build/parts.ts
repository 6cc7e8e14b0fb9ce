import type { Plugin } from 'vite'

/**
 * On a weak network every request is slow, so code that many pages need is bundled in a few large chunks, in the order in which users
 * need it. Everything else stays in the chunk of its page.
 */
export const parts = [
  // The smaller half of the code that the app starts with
  { name: 'vue', test: /@vue\/runtime-core|pinia/, priority: 6 },
  { name: 'start', tags: ['$initial' as const], priority: 5 },
  { name: 'assistant', test: /pages\/kbot\/pop\.vue$/, priority: 4 },
  { name: 'home', test: /pages\/index\/index\.vue$/, priority: 3 },
  { name: 'conversation', test: /chart-bot\/zpop-item\.vue$/, priority: 2 },
  { name: 'answers', test: /answers\/chart-item-base\.vue$/, priority: 1 },
  // Map code is only loaded by pages with a map
  { name: 'shared', test: /\/(src|vant)\/(?!.*\/map)/, minShareCount: 4 },
]

/**
 * Adds a script to `index.html` that loads chunks before the app asks for them. If the address names a page, all chunks load at once.
 * Otherwise they load one after the other, so that they don't slow each other down: the assistant, the home page and, for logged-in
 * users, the conversation. The first of them starts when half of the app has loaded.
 */
export function partsAhead(): Plugin {
  return {
    name: 'parts-ahead',
    transformIndexHtml: {
      order: 'post',
      handler(_, { path, bundle }) {
        if (path !== '/index.html' || !bundle) return
        const [[vue], ...files] = ['vue', 'assistant', 'home', 'conversation', 'answers', 'shared'].map(name => {
          const part = Object.values(bundle).find(one => one.type === 'chunk' && one.name === name)
          return part?.type === 'chunk' ? [part.fileName, ...part.viteMetadata!.importedCss] : []
        }) as [string[], ...string[][]]
        // Not as `modulepreload`, `script` or `style`: the browser would remember a file that fails as missing. See src/kit/code.ts
        const children = `
          const add = kind => document.head.appendChild(Object.assign(document.createElement('link'), { crossOrigin: '', ...kind }))
          const fetchAhead = href => add({ rel: 'preload', as: 'fetch', href })
          const parts = ${JSON.stringify(files)}
          const first = parts.slice(0, localStorage.userid ? 3 : 2)
          const next = () => first.length && (first.shift().map(fetchAhead)[0].onload = next)
          if (location.hash) parts.flat().forEach(fetchAhead)
          else add({ rel: 'modulepreload', href: '${vue}', onload: next })`
        return [{ tag: 'script', children, injectTo: 'head' }]
      },
    },
  }
}
