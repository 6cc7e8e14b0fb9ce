import type { Plugin } from 'vite'

/**
 * A weak network pays for every single request, so the code that many pages need comes in few pieces, in the order in which
 * people meet them. What none of these needs comes with its page.
 */
export const parts = [
  // The smaller half of what the app starts with
  { name: 'vue', test: /@vue\/runtime-core/, priority: 6 },
  { name: 'start', tags: ['$initial' as const], priority: 5 },
  { name: 'assistant', test: /pages\/kbot\/pop\.vue$/, priority: 4 },
  { name: 'home', test: /pages\/index\/index\.vue$/, priority: 3 },
  { name: 'conversation', test: /chart-bot\/zpop-item\.vue$/, priority: 2 },
  { name: 'answers', test: /answers\/chart-item-base\.vue$/, priority: 1 },
  // Maps only come with theirs
  { name: 'shared', test: /\/(src|vant)\/(?!.*\/map)/, minShareCount: 4 },
]

/**
 * Lets parts leave before the app asks for them. Whoever opens a link, or loads a page anew, may need all at once. Others need the
 * assistant first, then home, and who has signed in the conversation. They leave one after the other, since they would only slow each
 * other down: the first one when half of the app has come, so that it follows the other half without a pause.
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
        const children = `
          const fetchAhead = href => {
            const kind = href.endsWith('css') ? { rel: 'preload', as: 'style' } : { rel: 'modulepreload' }
            const link = Object.assign(document.createElement('link'), kind, { crossOrigin: '', href })
            document.head.append(link)
            return link
          }
          const parts = ${JSON.stringify(files)}
          const first = parts.slice(0, localStorage.userid ? 3 : 2)
          const next = () => first.length && (first.shift().map(fetchAhead)[0].onload = next)
          if (location.hash) parts.flat().forEach(fetchAhead)
          else fetchAhead('${vue}').onload = next`
        return [{ tag: 'script', children, injectTo: 'head' }]
      },
    },
  }
}
