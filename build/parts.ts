import type { Plugin } from 'vite'

/**
 * A weak network pays for every single request, so the code that many pages need comes in few pieces, in the order in which
 * people meet them. What none of these needs comes with its page.
 */
export const parts = [
  { name: 'vue', test: /node_modules\/(@vue|vue|pinia)\//, priority: 6 },
  { name: 'start', tags: ['$initial' as const], priority: 5 },
  { name: 'assistant', test: /pages\/kbot\/pop\.vue$/, priority: 4 },
  { name: 'home', test: /pages\/index\/index\.vue$/, priority: 3 },
  { name: 'conversation', test: /chart-bot\/zpop-item\.vue$/, priority: 2 },
  { name: 'answers', test: /answers\/chart-item-base\.vue$/, priority: 1 },
  // Maps only come with theirs
  { name: 'shared', test: /\/(src|vant)\/(?!.*\/map)/, minShareCount: 4 },
]

/**
 * Lets the assistant and home leave before the app asks for them: one after the other as soon as the app itself has come, since they
 * would only slow each other down, and then the conversation for who has signed in. Whoever opens a link, or loads a page anew, may
 * need all parts at once.
 */
export function partsAhead(): Plugin {
  return {
    name: 'parts-ahead',
    transformIndexHtml: {
      order: 'post',
      handler(_, { path, bundle, chunk: app }) {
        if (path !== '/index.html' || !app) return
        const files = ['assistant', 'home', 'conversation', 'answers', 'shared'].map(name => {
          const part = Object.values(bundle!).find(one => one.type === 'chunk' && one.name === name)
          return part?.type === 'chunk' ? [part.fileName, ...part.viteMetadata!.importedCss] : []
        })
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
          else fetchAhead('${app.fileName}').onload = next`
        return [{ tag: 'script', children, injectTo: 'head' }]
      },
    },
  }
}
