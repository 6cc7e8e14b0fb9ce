import type { Plugin } from 'vite'

/**
 * Most browsers remember a module that failed to load as missing, and never ask the server for it again. So `src/kit/code.ts` takes the
 * place of Vite's function behind each `import()`: it imports code only when all of its files have arrived.
 */
export function fetchFirst(): Plugin {
  return {
    name: 'fetch-first',
    apply: 'build',
    config: () => ({
      build: {
        modulePreload: {
          // For browsers that can't preload modules, Vite would load them when the app starts. But it can't start before they have loaded
          polyfill: false,
          // Vite leaves out files that need no others
          resolveDependencies: (file, needed, { hostType }) => (hostType === 'html' ? needed : [...new Set([file, ...needed])]),
        },
      },
    }),
    transform: {
      filter: { id: /vite\/preload-helper/ },
      handler: () => "export { importCode as __vitePreload } from '@/kit/code'",
    },
  }
}
