/*
 * Checks a user's own posts, once by scrolling through the whole list and once by choosing a
 * month. The first test compares the rows with the stored posts, the second fixes the date so that
 * the months on offer are known.
 */
import { people } from '../server/seed/users'
import { expect, test } from './journey'

const mine = '/pages/nongyouCircle/myNongyouCircle'

test('the list of own posts scrolls to the oldest post, and shows a post that two pages contain only once', async ({ app, page, server }) => {
  const ownPosts = (await server.records('posts')).filter(one => one.createBy === people.farmer.id)
  const rows = app.top.locator('.post-row')
  // As if new posts had moved all older posts to the second page
  await page.route(/farmerCircleGroupingList.*pageNo=2/, route => route.continue({ url: route.request().url().replace('pageNo=2&pageSize=10', 'pageNo=1&pageSize=100') }))
  await app.setLogin('farmer')
  await app.start(mine)
  await expect(rows.first()).toBeVisible()
  // Loading more posts moves the end of the list, so scrolling is repeated until the end mark
  // appears.
  await expect(async () => {
    await rows.last().scrollIntoViewIfNeeded()
    await expect(app.top.getByText('没有更多了')).toBeVisible({ timeout: 500 })
  }).toPass()
  // The rewritten second request starts at the first post again, so posts of the first page arrive
  // twice. Each may appear only once, in the stored order.
  await expect(rows).toHaveText(ownPosts.map(one => one.content))

  await rows.last().click()
  await expect.poll(app.address).toBe(`/pages/nongyouCircle/nongyouCircleDetails?id=${ownPosts.at(-1).id}`)
})

test('the month picker offers no future month and loads the posts of the chosen month', async ({ app, page }) => {
  // Has to come before the app starts. With this date 2026 offers three months, and earlier years
  // offer twelve.
  await page.clock.install({ time: new Date('2026-03-10T09:00:00+08:00') })
  await app.setLogin('farmer')
  await app.start(mine)
  const chosen = app.top.locator('.van-nav-bar__right')
  await expect(chosen).toHaveText('2026')

  const [years, months] = [0, 1].map(index => app.top.locator('.van-picker-column').nth(index).getByRole('button'))
  await chosen.click()
  await expect(years!).toHaveText(['2024年', '2025年', '2026年'])
  await expect(months!).toHaveText(['1月', '2月', '3月'])
  await app.tap('2024年')
  await expect(months!).toHaveCount(12)
  await app.tap('9月')
  await app.tap('确定')
  await expect(chosen).toHaveText('2024-9')
  await expect(app.top.locator('h2')).toHaveText(['2024-09-12'])

  // Changing to the current year moves the month from September back to March
  await chosen.click()
  await app.tap('2026年')
  await expect(months!).toHaveCount(3)
  const selectedMonth = app.top.locator('.van-picker-column__item--selected').nth(1)
  await expect(selectedMonth).toHaveText('3月')
  // The `&` ends the month, so the pattern matches 3 and nothing longer.
  const request = page.waitForRequest(/createDate=2026-3&/)
  await app.tap('确定')
  await request
})
