import type { Plugin } from 'vite'

/**
 * A weak network pays for every single request, so the code that many pages need comes in few pieces, in the order in which
 * people meet them. What none of these needs comes with its page.
 */
export const parts = [
  { name: 'start', tags: ['$initial' as const], priority: 3 },
  { name: 'assistant', test: /pages\/kbot\/pop\.vue$/, priority: 2 },
  { name: 'home', test: /pages\/index\/index\.vue$/, priority: 1 },
  { name: 'answers', test: /answers\/chart-item-base\.vue$/, priority: 1 },
  // Maps only come with theirs
  { name: 'shared', test: /\/(src|vant)\/(?!.*\/map)/, minShareCount: 4 },
]

/**
 * Lets the parts leave before the app asks for them: one after the other as soon as the app itself has come, since they would only
 * slow each other down. Whoever opens a link, or loads a page anew, may need them all at once.
 */
export function partsAhead(): Plugin {
  return {
    name: 'parts-ahead',
    transformIndexHtml: {
      order: 'post',
      handler(_, { path, bundle, chunk: app }) {
        if (path !== '/index.html' || !app) return
        const files = parts.slice(1).map(({ name }) => {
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
          const next = () => parts.length > 1 && (parts.shift().map(fetchAhead)[0].onload = next)
          if (location.hash) parts.flat().forEach(fetchAhead)
          else fetchAhead('${app.fileName}').onload = next`
        return [{ tag: 'script', children, injectTo: 'head' }]
      },
    },
  }
}
