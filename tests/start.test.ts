import { readFileSync, statSync } from 'node:fs'
import { expect, test } from './journey'

/** KB of the files as they travel */
const weight = (files: string[]) => files.reduce((sum, file) => sum + statSync(`dist/${file}.br`).size / 1000, 0)

test('on a weak signal every KB counts: the app starts with little code, and what most people open first comes with little more', () => {
  const start = readFileSync('dist/index.html', 'utf8')
  const [assistant, home] = JSON.parse(/const parts = (.+)/.exec(start)![1]!) as string[][]
  expect(weight([/src="\/(assets[^"]+)"/.exec(start)![1]!])).toBeLessThan(75)
  expect(weight(assistant!)).toBeLessThan(50)
  expect(weight(home!)).toBeLessThan(30)
})

test('home shows its tiles and first offers at once, however long its own requests take', async ({ app, page }) => {
  const answers = ['getListByState', 'queryWorkListApp'].map(name => page.waitForResponse(response => response.url().includes(name)))
  await app.start()
  await Promise.all(answers)
  const arrive = await app.holdBack()
  await app.top.getByText('跳过').click()
  await app.top.getByLabel('首页').click()
  await expect(app.top.getByText('找农机', { exact: true })).toBeVisible()
  await expect(app.top.getByText(/￥\s*\d/).first()).toBeVisible()
  arrive()
})
