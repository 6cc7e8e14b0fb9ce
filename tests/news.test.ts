/*
 * Checks the news page and a category page: loading while scrolling, filters, searches and the way
 * to an article. Expected articles come from the server's records, so the order in those records
 * is also the order expected on the page. `recordRequests` shows which queries the page sent,
 * which the cards alone would not reveal. It has to be called before `app.start`, or the first
 * load is missing.
 */
import type { Page } from '@playwright/test'
import { type App, expect, test } from './journey'

const newsPage = '/pages/information/information-master/information-master'
const cards = (app: App) => app.top.getByRole('article')

/** Collects the requests for the article list, each as "category,age,search text,page number". */
function recordRequests(page: Page) {
  const requests: string[] = []
  page.on('request', request => {
    const { pathname, searchParams: data } = new URL(request.url())
    // A parameter that is not sent is `null`, and `join` turns it into nothing: ',1,,1' is page 1
    // for age 1 without category or search text.
    if (pathname.endsWith('/getListByType')) requests.push(['knowLedgeId', 'dateType', 'informationName', 'pageNo'].map(name => data.get(name)).join())
  })
  return requests
}

test('the news page loads all articles while the user scrolls, and narrows them by category, age and search text', async ({ app, page, server }) => {
  const requests = recordRequests(page)
  const news = await server.records('news')
  const { id } = (await server.records('knowledgeCategories')).find(one => one.knowledgeInformationName === '养殖')
  await app.setLogin('farmer')
  await app.start(newsPage)
  await expect(cards(app).first()).toContainText(news[0].informationName)
  // The wheel scrolls whatever is under the mouse, so the mouse has to be over the list first.
  await page.mouse.move(180, 600)
  await expect(async () => {
    await page.mouse.wheel(0, 2000)
    await expect(app.top.getByText('没有更多了')).toBeInViewport({ timeout: 200 })
  }).toPass()
  await expect(cards(app).last()).toContainText(news.at(-1).informationName)
  // Each of the five pages has to be requested once and in order, however often the loop above
  // turned the wheel.
  expect(requests).toEqual([1, 2, 3, 4, 5].map(pageNo => `,1,,${pageNo}`))

  await app.tap('养殖')
  const articles = news.filter(one => one.knowLedgeId === id)
  await expect(cards(app)).toHaveCount(articles.length)
  await app.tap('筛选')
  await page.locator('.van-picker').getByText('三个月以上').click()
  await page.getByText('确认', { exact: true }).click()
  await expect(cards(app)).toHaveText([/三伏天养猪/])
  // The ending ',1' keeps only first pages, that is one request for each new query, and `slice(1)`
  // drops the initial load. The category stays while the age changes from 1 to 5.
  expect(requests.filter(one => one.endsWith(',1')).slice(1)).toEqual([`${id},1,,1`, `${id},5,,1`])

  await app.tap('全部')
  const field = app.top.getByPlaceholder('搜索相关话题')
  await field.fill(' 西瓜 ')
  await field.press('Enter')
  await expect(cards(app)).toHaveText([/西瓜论个卖/])
  await field.fill('  ')
  await expect(cards(app).nth(1)).toBeVisible()
  // Skips the three queries checked so far. 全部 clears the category but keeps age 5, the search
  // text is sent without its spaces, and a field with only spaces loads the unsearched list
  // without Enter.
  expect(requests.filter(one => one.endsWith(',1')).slice(3)).toEqual([',5,,1', ',5,西瓜,1', ',5,,1'])

  await field.fill('没有人写过的事')
  await field.press('Enter')
  await expect(app.top.getByText('空空如也')).toBeVisible()
  await field.fill('西瓜')
  await field.press('Enter')
  await cards(app).click()
  await expect.poll(app.address).toBe(`/pages/textual/textual?id=${news.find(one => one.informationName.includes('西瓜')).id}`)
})

test('a late response for the previous category is dropped, and visitors have to log in to open an article', async ({ app, page }) => {
  let sendLateResponse = () => {}
  // Holds back a request until the test calls `sendLateResponse`.
  const mayRespond = new Promise<void>(resolve => (sendLateResponse = resolve))
  await app.start(newsPage)
  await expect(cards(app).first()).toBeVisible()
  await page.route('**/getListByType?*', async route => {
    await mayRespond
    await route.continue()
  }, { times: 1 })
  // The route works once, so it delays this category's request while the one for 养殖 goes straight
  // through.
  await app.tap('种植')
  await expect(cards(app)).toHaveCount(0)
  await app.tap('养殖')
  await expect(cards(app).first()).toContainText('羊圈过冬')
  const lateResponse = page.waitForResponse('**/getListByType?*')
  sendLateResponse()
  await lateResponse
  // The cards have to be the same after the late response as before it; a page that showed
  // whichever response came last would now list 种植.
  await expect(cards(app).first()).toContainText('羊圈过冬')
  await expect(cards(app).filter({ hasText: '麦' })).toHaveCount(0)

  await cards(app).first().click()
  await expect.poll(app.address).toBe('/pages/login/login')
})

test('a category page lists the latest, hot and most discussed articles of its category', async ({ app, server }) => {
  const { id } = (await server.records('knowledgeCategories')).find(one => one.knowledgeInformationName === '市场行情')
  const articles = (await server.records('news')).filter(one => one.knowLedgeId === id)
  // The name in the address is wrong on purpose: the page has to show the name that belongs to the
  // id.
  await app.start(`/pages/information/information-to/information-to?id=${id}&name=官方客服`)
  await expect(app.top.getByText('市场行情', { exact: true }).first()).toBeVisible()
  const tab = (name: string) => app.top.getByRole('tab', { name })
  // Latest articles have label 3 and hot ones label 4, and an article can have several labels. The
  // third tab is expected to list as many articles as the category has.
  const labelled = (label: string) => articles.filter(one => one.informationLabels.includes(label)).map(one => new RegExp(one.informationName))
  await expect(cards(app)).toHaveText(labelled('3'))
  await tab('热门').click()
  await expect(cards(app)).toHaveText(labelled('4'))
  await tab('最多回复').click()
  await expect(cards(app)).toHaveCount(articles.length)

  const field = app.top.getByPlaceholder('请输入搜索内容')
  await field.fill('西瓜')
  await field.press('Enter')
  await expect(cards(app)).toHaveText([/西瓜论个卖/])
  await tab('最新').click()
  // The search text still applies after the change of tab, and the article it finds is not among
  // the latest ones.
  await expect(app.top.getByText('暂无数据~')).toBeVisible()
  // Vant by default shows the clear button only while the field has the focus.
  await field.click()
  await app.top.locator('.van-field__clear').tap()
  await expect(cards(app)).toHaveText(labelled('3'))
})
