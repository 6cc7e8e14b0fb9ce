import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'
import { entryPage, pageTable } from '../src/kit/pageTable.ts'

const src = fileURLToPath(new URL('../src', import.meta.url))

/**
 * Provides `virtual:page-files`: all pages of the page table that exist, each with a function that loads its code. A new file under
 * `pages` is found automatically. `links` has the pages that each page links to, which are found by the addresses in its code.
 */
export function pageFiles(): Plugin {
  const name = 'virtual:page-files'
  const file = (path: string) => `${src}/${path}.vue`
  const paths = Object.keys(pageTable)
  const written = () => paths.filter(path => existsSync(file(path)))
  const linksMark = '__PAGE_LINKS__'
  return {
    name: 'page-files',
    resolveId: id => (id === name ? `\0${name}` : undefined),
    load(id) {
      if (id !== `\0${name}`) return
      const load = (path: string) => (path === entryPage ? 'async () => entry' : `() => import('${file(path)}')`)
      return [
        `import * as entry from '${file(entryPage)}'`,
        `export const links = ${this.environment.mode === 'build' ? linksMark : '{}'}`,
        `export default {\n${written().map(path => `'${path}': ${load(path)},`).join('\n')}\n}`,
      ].join('\n')
    },
    buildEnd() {
      // Other builds, such as that of the device map, have no pages
      if (!this.getModuleInfo(`\0${name}`)) return
      const files = readdirSync(`${src}/pages`, { recursive: true, encoding: 'utf8' }).map(name => name.replaceAll('\\', '/'))
      const unused = files.filter(name => name.endsWith('.vue') && !this.getModuleInfo(`${src}/pages/${name}`))
      if (unused.length) this.error(`No page imports these files, and src/kit/pageTable.ts doesn't list them: pages/${unused.join(', pages/')}`)
    },
    // At this point the code of all modules is known
    renderChunk(chunkCode, { moduleIds }) {
      if (!chunkCode.includes(linksMark)) return
      const partsOf = (path: string) => {
        const modules = new Set([file(path)])
        for (const id of modules) {
          // Code that the app loads at the start belongs to no page, except for the parts of the entry page's own file
          for (const one of this.getModuleInfo(id)!.importedIds) if (!moduleIds.includes(one) || one.startsWith(id)) modules.add(one)
        }
        return [...modules]
      }
      const parts = new Map(written().map(path => [path, partsOf(path)]))
      // Pages with maps and charts are large, so they are not loaded in advance
      const isLight = (path: string) => !parts.get(path)?.some(id => /\/(leaflet|echarts)\//.test(id))
      const linksOf = (path: string) => {
        const addresses = parts.get(path)!.flatMap(id => [...this.getModuleInfo(id)!.code?.matchAll(/["'`]\/([\w/-]+)/g) ?? []].map(([, link]) => link!))
        return [...new Set(addresses)].filter(link => parts.has(link) && link !== path && isLight(link))
      }
      const links = [...parts.keys()].map(path => [path, linksOf(path)] as const).filter(([, to]) => to.length)
      return chunkCode.replace(linksMark, JSON.stringify(Object.fromEntries(links)))
    },
    configureServer(server) {
      const refresh = (changed: string) => {
        if (!paths.some(path => file(path) === changed)) return
        const module = server.moduleGraph.getModuleById(`\0${name}`)
        if (module) server.moduleGraph.invalidateModule(module)
        server.ws.send({ type: 'full-reload' })
      }
      server.watcher.on('add', refresh).on('unlink', refresh)
    },
  }
}
