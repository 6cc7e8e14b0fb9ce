import { defineConfig } from '@playwright/test'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** Returns the Chromium named in CHROMIUM, or the first one on the PATH. The headless version needs half the processor time. */
function findChromium() {
  const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
  const folders = (process.env.PATH ?? '').split(delimiter)
  return process.env.CHROMIUM ?? names.flatMap(name => folders.map(folder => join(folder, name))).find(existsSync)
}

export default defineConfig({
  testDir: 'tests',
  testMatch: '**/*.test.ts',
  fullyParallel: true,
  workers: '100%',
  // Some tests are long, and test machines can be slow
  timeout: 60_000,
  // Tests that only pass the second time are listed as flaky
  retries: 1,
  expect: { timeout: 10_000 },
  forbidOnly: !!process.env.CI,
  reporter: [['line'], ['json', { outputFile: 'test-results/journeys.json' }]],
  use: {
    viewport: { width: 375, height: 812 },
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    contextOptions: { reducedMotion: 'reduce' },
    actionTimeout: 8000,
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: findChromium(),
      args: ['--no-first-run', '--disable-background-networking', '--disable-component-update', '--disable-sync', '--disable-quic'],
    },
  },
})
