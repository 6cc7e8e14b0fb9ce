/// <reference types="vitest/config" />
import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import Components from 'unplugin-vue-components/vite'
import { defineConfig, type Plugin } from 'vite'
// With `.ts`, as Node itself may load this file
import { compressed } from './build/compressed.ts'
import { fetchFirst } from './build/fetchFirst.ts'
import { icons } from './build/icons.ts'
import { loadForOldPhones, oldestBrowsers, containerFallbacks } from './build/oldPhones.ts'
import { pageFiles } from './build/pageFiles.ts'
import { parts, partsAhead } from './build/parts.ts'

const src = fileURLToPath(new URL('./src', import.meta.url))

/** Vant components that are replaced by our wrapped versions, which a back press closes. */
const popups = ['Popup', 'ActionSheet', 'Dialog', 'Calendar', 'ShareSheet', 'ImagePreview']
/** The same for those that don't tell screen readers what their parts are. */
const named = ['GridItem', 'NavBar', 'Rate', 'Stepper']

/** Components that templates use without an import, such as the customer service button. They are loaded with the pages that use them. */
const global: Record<string, string> = { Loading: '@/controls/loading.vue', MyHome: '@/components/chat/luma.vue' }

/** Finds the component for a tag such as `van-cell-group`, so that each is loaded alone with its styles. */
function control(tag: string) {
  if (Object.hasOwn(global, tag)) return { name: 'default', from: global[tag]! }
  if (!tag.startsWith('Van')) return undefined
  const name = tag.slice(3)
  if (popups.includes(name)) return { name: 'default', from: `@/kit/layers/${name}` }
  if (named.includes(name)) return { name: 'default', from: `@/controls/named/${name}` }
  const from = `vant/es/${name.replace(/\B[A-Z]/g, '-$&').toLowerCase()}`
  return { name, from, sideEffects: `${from}/style/index` }
}

/** Builds the device map, a separate web page that shares no code with the app. */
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
  // The app can lie in any folder of a web server
  base: './',
  plugins: [
    vue(),
    Components({ dirs: [], dts: false, resolvers: [control] }),
    pageFiles(),
    icons(),
    fetchFirst(),
    partsAhead(),
    loadForOldPhones(),
    compressed(),
    deviceMap(),
  ],
  // All components use the Composition API
  define: { __VUE_OPTIONS_API__: false },
  resolve: { alias: { '@': src } },
  css: { postcss: { plugins: [containerFallbacks()] } },
  build: {
    target: oldestBrowsers,
    reportCompressedSize: true,
    chunkSizeWarningLimit: 500,
    rolldownOptions: {
      checks: { pluginTimings: false },
      output: {
        codeSplitting: { groups: parts },
        // The start code names all files, so each letter of their hashes counts
        chunkFileNames: 'assets/[name]-[hash:7].js',
        assetFileNames: 'assets/[name]-[hash:6][extname]',
      },
    },
  },
  test: {
    include: ['src/**/*.test.ts', 'server/**/*.test.ts'],
    server: { deps: { inline: ['vant'] } },
  },
})
