import { runChecks } from 'es-check'
import { ESLint } from 'eslint'
import compat from 'eslint-plugin-compat'
import postcss from 'postcss'
import stylelint from 'stylelint'

/*
 * Finds what the oldest supported phones don't know, in the scripts and styles of the built app, with all its packages. `browserslist` in
 * `package.json` names the browsers of these phones, for the build too.
 */

/** Functions that `src/oldPhones.ts` adds. */
const added = ['ArrayPrototypeAt', 'ArrayFindLast', 'ArrayFindLastIndex', 'ArrayToReversed', 'ArrayToSorted', 'ArrayToSpliced', 'ObjectHasOwn', 'StringReplaceAll']

/** What the code only uses where it exists. */
const optional = [
  'BarcodeDetector', 'BigInt', 'FinalizationRegistry', 'MediaRecorder', 'Notification', 'OfflineAudioContext', 'ResizeObserver', 'SymbolDispose',
  'document.fullscreenElement', 'navigator.clipboard', 'navigator.connection', 'navigator.permissions', 'screen.orientation', 'trustedTypes',
]

/** Styles that may be missing. */
const decoration = [
  // `build/oldPhones.ts` adds others for them
  'at-rules.container', 'properties.container-type',
  // `@supports` sets a height instead
  'properties.aspect-ratio',
  // Long pages are drawn more slowly
  'properties.contain', 'properties.content-visibility', 'properties.contain-intrinsic-size',
  // Text fields are a little lower
  'properties.field-sizing', 'types.length.lh',
  // Texts, marks and scrolling look plainer
  'properties.text-wrap', 'properties.text-size-adjust', 'selectors.marker', 'selectors.selection', 'properties.cursor', 'properties.resize',
  'properties.scrollbar-width', 'properties.scroll-margin-top', 'properties.overflow-anchor', 'properties.overscroll-behavior',
  'properties.overscroll-behavior-y', 'properties.-webkit-touch-callout', 'properties.-webkit-tap-highlight-color',
]

/** Reads styles without those that only apply where the browser knows them: `@supports`, and lines that replace an earlier one. */
function parse(css, options) {
  const root = postcss.parse(css, options)
  root.walkAtRules('supports', rule => void rule.remove())
  root.walkDecls(line => {
    if (line.parent.nodes.find(({ prop }) => prop === line.prop) !== line) line.remove()
  })
  return root
}

const scripts = runChecks([{ ecmaVersion: 'checkBrowser', files: ['dist/**/*.js'], module: true, checkFeatures: true, ignore: [...added, ...optional].join() }])
const functions = await new ESLint({
  overrideConfigFile: true,
  ignore: false,
  allowInlineConfig: false,
  overrideConfig: {
    files: ['**/*.js'],
    plugins: { compat },
    settings: { polyfills: ['es:all', ...optional] },
    rules: {
      'compat/compat': 'error',
      // The build has turned such expressions into texts
      'no-restricted-syntax': ['error', { selector: 'TemplateElement[value.raw=/\\(\\?<[=!]/]', message: 'Safari has lookbehind expressions since 2023' }],
    },
  },
}).lintFiles('dist/**/*.js')
const styles = await stylelint.lint({
  files: 'dist/**/*.css',
  config: {
    customSyntax: { parse, stringify: postcss.stringify },
    plugins: ['stylelint-browser-compat'],
    rules: { 'plugin/browser-compat': [true, { allow: { features: decoration, partialImplementation: true } }] },
  },
})

const problems = [
  ...scripts.errors.map(({ file, err }) => `${file}: ${err.message}`),
  ...functions.flatMap(({ filePath, messages }) => messages.map(({ message }) => `${filePath}: ${message}`)),
  ...styles.results.flatMap(({ source, warnings }) => warnings.map(({ text }) => `${source}: ${text}`)),
]
console.log(problems.join('\n'))
process.exitCode = problems.length ? 1 : 0
