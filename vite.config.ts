/// <reference types="vitest/config" />
import vue from '@vitejs/plugin-vue'
import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import Components from 'unplugin-vue-components/vite'
import { defineConfig, type Plugin } from 'vite'
import { entryPage, pageTable } from './src/kit/pageTable.ts'

const src = fileURLToPath(new URL('./src', import.meta.url))

/** Vant's popups come wrapped, so that a back press closes them. */
const popups = ['Popup', 'ActionSheet', 'Dialog', 'Calendar', 'ShareSheet', 'ImagePreview']

/** Every template reaches these two without an import. They come with the pages that show them, so that the app starts without. */
const global: Record<string, string> = { Loading: '@/controls/loading.vue', MyHome: '@/components/chat/luma.vue' }

/** Finds the control behind a tag such as `van-cell-group`: each comes alone, with no more than its own styles. */
function control(tag: string) {
  if (Object.hasOwn(global, tag)) return { name: 'default', from: global[tag]! }
  if (!tag.startsWith('Van')) return undefined
  const name = tag.slice(3)
  if (popups.includes(name)) return { name: 'default', from: `@/kit/layers/${name}` }
  const from = `vant/es/${name.replace(/\B[A-Z]/g, '-$&').toLowerCase()}`
  return { name, from, sideEffects: `${from}/style/index` }
}

/**
 * Lists the pages of the table that have been written, each loaded with a chunk of its own when it is first opened;
 * the first one comes with the app. A new file under `pages` is found without an edit anywhere.
 * `links` says to which pages each leads: their addresses stand in its code, or in that of the controls on it.
 */
function pageFiles(): Plugin {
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
    // Only now is all code known
    renderChunk(chunkCode, { moduleIds }) {
      if (!chunkCode.includes(linksMark)) return
      const partsOf = (path: string) => {
        const modules = new Set([file(path)])
        for (const id of modules) {
          // What the app starts with belongs to no page, but for the parts of the first page's own file
          for (const one of this.getModuleInfo(id)!.importedIds) if (!moduleIds.includes(one) || one.startsWith(id)) modules.add(one)
        }
        return [...modules]
      }
      const parts = new Map(written().map(path => [path, partsOf(path)]))
      // Maps and charts only come to whoever opens them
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

/** Whoever opens a link to a page, or loads one anew, needs what pages share: it comes along with the app, not after it. */
function sharedWithLinks(): Plugin {
  return {
    name: 'shared-with-links',
    transformIndexHtml: {
      order: 'post',
      handler(_, { path, bundle }) {
        const shared = Object.values(bundle ?? {}).find(one => one.type === 'chunk' && one.name === 'common' && !one.isDynamicEntry)
        if (path !== '/index.html' || shared?.type !== 'chunk') return
        const files = [shared.fileName, ...shared.viteMetadata!.importedCss]
        const children = `if (location.hash) for (const href of ${JSON.stringify(files)}) {
          const kind = href.endsWith('css') ? { rel: 'preload', as: 'style' } : { rel: 'modulepreload' }
          document.head.append(Object.assign(document.createElement('link'), kind, { crossOrigin: '', href }))
        }`
        return [{ tag: 'script', children, injectTo: 'head' }]
      },
    },
  }
}

/** The device map is a web page of its own: built apart from the app, it takes nothing of it along. */
function deviceMap(): Plugin {
  return {
    name: 'device-map',
    apply: 'build',
    config: () => ({
      environments: { deviceMap: { consumer: 'client', build: { emptyOutDir: false, rolldownOptions: { input: 'static/amap/index.html' } } } },
      builder: {
        async buildApp({ build, environments }) {
          await build(environments.client!)
          await build(environments.deviceMap!)
        },
      },
    }),
  }
}

export default defineConfig({
  plugins: [
    vue(),
    Components({ dirs: [], dts: false, resolvers: [control] }),
    pageFiles(),
    sharedWithLinks(),
    deviceMap(),
  ],
  // All controls, Vant's too, are written with `setup`
  define: { __VUE_OPTIONS_API__: false },
  resolve: { alias: { '@': src } },
  build: {
    reportCompressedSize: true,
    chunkSizeWarningLimit: 500,
    // What several pages share comes in one piece, since a weak network pays for every single request; maps only come with theirs
    rolldownOptions: { output: { codeSplitting: { groups: [
      { name: 'start', tags: ['$initial'], priority: 1 },
      { name: 'common', test: /\/(src|vant)\/(?!.*\/map)/, minShareCount: 4 },
    ] } } },
  },
  test: {
    include: ['src/**/*.test.ts', 'server/**/*.test.ts'],
    // Its controls import their styles
    server: { deps: { inline: ['vant'] } },
  },
})
