import browserslist from 'browserslist'
import { posix } from 'node:path'
import type { Plugin as StylePlugin } from 'postcss'
import { build, type Plugin, type Rolldown } from 'vite'

/** The oldest browsers that the app supports, such as `chrome76`. They are listed in `package.json`. */
export const oldestBrowsers = browserslist().map(name => name.replace('ios_saf', 'ios').replace(/ ([\d.]+).*/, '$1'))

/**
 * Makes the styles work in browsers without container queries (until 2022), which otherwise ignore the whole line. There, the size of a
 * page stands in variables that `src/oldPhones.ts` sets, and `@container` asks for the size of the screen.
 */
export function containerFallbacks(): StylePlugin {
  return {
    postcssPlugin: 'container-fallbacks',
    OnceExit(root, { AtRule }) {
      root.walkDecls(line => {
        line.value = line.value.replace(/([\d.]+)(cq[wh])\b/g, 'calc($1 * var(--$2, 1$2))')
      })
      root.walkAtRules('container', rule => {
        const media = new AtRule({ name: 'media', params: rule.params, nodes: rule.clone().nodes })
        rule.after(new AtRule({ name: 'supports', params: 'not (width: 1cqw)', nodes: [media] }))
      })
    },
  }
}

/** Adds a script to each HTML page that loads `src/oldPhones.ts` first, if the browser lacks one of the newest functions in it. */
export function loadForOldPhones(): Plugin {
  const name = 'oldPhones.js'
  return {
    name: 'load-for-old-phones',
    apply: 'build',
    async buildStart() {
      const built = await build({
        configFile: false,
        logLevel: 'warn',
        build: { write: false, target: oldestBrowsers, rolldownOptions: { input: 'src/oldPhones.ts', output: { format: 'iife' } } },
      })
      this.emitFile({ type: 'asset', name, source: (built as Rolldown.RolldownOutput).output[0].code })
    },
    transformIndexHtml: {
      order: 'post',
      handler(_, { path, bundle }) {
        const { fileName } = Object.values(bundle!).find(one => one.type === 'asset' && one.names.includes(name))!
        const address = posix.relative(posix.dirname(path), `/${fileName}`)
        return [{ tag: 'script', children: `if (![].toSpliced) document.write('<script src=${address}><\\/script>')`, injectTo: 'head' }]
      },
    },
  }
}
