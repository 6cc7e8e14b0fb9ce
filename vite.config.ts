/// <reference types="vitest/config" />
import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import Components from 'unplugin-vue-components/vite'
import { defineConfig, type Plugin } from 'vite'
import { compressed } from './build/compressed.ts'
import { icons } from './build/icons.ts'
import { pageFiles } from './build/pageFiles.ts'
import { parts, partsAhead } from './build/parts.ts'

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

/** The device map is a web page of its own: built apart from the app, it takes nothing of it along. */
function deviceMap(): Plugin {
  return {
    name: 'device-map',
    apply: 'build',
    config: () => ({
      environments: { deviceMap: { consumer: 'client', build: { emptyOutDir: false, rolldownOptions: { input: 'static/amap/index.html', output: { codeSplitting: false } } } } },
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
    icons(),
    partsAhead(),
    compressed(),
    deviceMap(),
  ],
  // All controls, Vant's too, are written with `setup`
  define: { __VUE_OPTIONS_API__: false },
  resolve: { alias: { '@': src } },
  build: {
    reportCompressedSize: true,
    chunkSizeWarningLimit: 500,
    rolldownOptions: { checks: { pluginTimings: false }, output: { codeSplitting: { groups: parts } } },
  },
  test: {
    include: ['src/**/*.test.ts', 'server/**/*.test.ts'],
    // Its controls import their styles
    server: { deps: { inline: ['vant'] } },
  },
})
