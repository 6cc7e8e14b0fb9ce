import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { installPackages, run } from './prepare.mjs'

installPackages()
rmSync('test-results', { recursive: true, force: true })
mkdirSync('test-results')

const onPath = name => process.env.PATH.split(delimiter).some(folder => existsSync(join(folder, name)))

/** Runs `apt-get`, which Debian and Ubuntu have. Returns whether that worked. */
async function apt(...args) {
  const [command, ...first] = process.getuid?.() === 0 ? ['apt-get'] : ['sudo', '-n', 'apt-get']
  return !await run(command, [...first, ...args, '-qq'], { quiet: true, env: { DEBIAN_FRONTEND: 'noninteractive' } })
}

/** Returns whether there is a Chromium. Without WebKit only the tests of iPhones are skipped. */
async function installBrowsers() {
  const hasChromium = process.env.CHROMIUM || ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'].some(onPath)
  const hasWebKit = ['WebKitWebDriver', 'xvfb-run'].every(onPath)
  if (hasChromium && hasWebKit) return true
  console.log('Installing browsers …')
  await apt('update')
  if (!hasWebKit && !await apt('install', '-y', 'webkit2gtk-driver', 'xvfb')) console.log('The tests of iPhones are skipped: they need WebKitWebDriver and xvfb-run')
  if (hasChromium || await apt('install', '-y', 'chromium-headless-shell') || await apt('install', '-y', 'chromium')) return true
  console.log('The end-to-end tests need Chromium. Install it, or set its path: CHROMIUM=/path/to/chromium npm test')
  return false
}

let passed = 0
let failed = 0
const count = (good, bad) => {
  passed += good
  failed += bad
}

/** Runs a check that has no tests of its own, such as the linter. It counts as one test. */
async function check(name, command, args) {
  const code = await run(command, args, { quiet: true })
  console.log(`${code ? '✗' : '✓'} ${name}`)
  count(code ? 0 : 1, code ? 1 : 0)
  return !code
}

/** If there is no report, the test runner itself has failed. */
function report(file, read) {
  try {
    count(...read(JSON.parse(readFileSync(file, 'utf8'))))
  } catch {
    count(0, 1)
  }
}

async function unitTests() {
  const file = 'test-results/unit.json'
  await run('vitest', ['run', '--reporter=default', '--reporter=json', `--outputFile=${file}`])
  report(file, ({ numPassedTests, numFailedTests, numFailedTestSuites, success }) =>
    [numPassedTests, numFailedTests || (success ? 0 : numFailedTestSuites || 1)])
}

const browser = installBrowsers()
const [built] = await Promise.all([
  check('build', 'vite', ['build', '--logLevel', 'warn']).then(async isBuilt => {
    if (isBuilt) await check('old phones', 'node', ['scripts/oldPhones.mjs'])
    return isBuilt
  }),
  check('types', 'vue-tsc', ['--noEmit']),
  check('lint', 'eslint', ['.', '--max-warnings', '0']),
  unitTests(),
])
if (built && (await browser)) {
  await run('playwright', ['test'])
  report('test-results/journeys.json', ({ stats, errors }) => [stats.expected + stats.flaky, stats.unexpected + errors.length])
} else {
  count(0, 1)
}

console.log(`\n${passed} passed, ${failed} failed`)
process.exit(failed ? 1 : 0)
