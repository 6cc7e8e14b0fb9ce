/*
 * Two browser tests open the page of a shared product (type=1) and of a shared machine (type=2),
 * and check what the recipient sees and where taps lead. The first phone of each test sets no
 * login. Expected texts are built from the server's own records, so they follow the test data. The
 * first test changes one reply on its way to the page; the second needs two phones, because what
 * is offered depends on who looks.
 */
import { expect, waitForTransition, test } from './journey'

const page = '/pages/share/agriculturalMachineryDetails'

test('the page of a shared product shows the product, and every tap opens the app', async ({ app, server }) => {
  const product = (await server.records('supplies')).find(one => one.affiliatedCompany)
  await app.page.route('**/*getAgriculturalMaterialInformationById', async route => {
    const response = await route.fetch()
    const reply = await response.json()
    // The reply gets five evaluations although the page is expected to list three and to count 3
    // as well, so the list has to be longer than that limit.
    reply.result.AgriculturalMaterialOrderEvaluationList = Array.from({ length: 5 }, (_, index) => ({ orderId: String(index), evaluationContent: '好用' }))
    await route.fulfill({ response, json: reply })
  })
  await app.start(`${page}?id=${product.id}&type=1`)
  await expect(app.top.locator('.assess')).toHaveCount(3)
  await expect(app.top.getByText('评价(3)')).toBeVisible()
  await expect(app.top.locator('strong').first()).toHaveText(`￥${product.agriculturalMaterialPrice}/${product.dwName}`)
  expect(await app.page.title()).toBe('农资详情')
  await waitForTransition(app.page)
  // With force, Playwright doesn't insist that the text itself receives the click, so something
  // that lies above it may take the tap.
  for (const text of ['立即下单', '7天无理由退货']) await app.top.getByText(text).click({ force: true })
  const calls = await app.phoneCalls('openapp')
  expect(calls).toHaveLength(2)
  // The expected set has one member, so both calls must have passed the same address and nothing
  // else.
  expect(new Set(calls.flat())).toEqual(new Set([expect.stringMatching(/^qinglonghe:\/\//)]))
  await expect.poll(app.address).toContain(page)

  // A tap on the placeholder of a deleted product opens the app too
  await app.start(`${page}?id=gone&type=1`)
  const placeholder = app.top.getByText('暂无数据')
  await placeholder.waitFor()
  await waitForTransition(app.page)
  await placeholder.click({ force: true })
  // The count goes on from the two taps above, although the page was started again in between.
  await expect.poll(() => app.phoneCalls('openapp')).toHaveLength(3)
})

test('the page of a shared machine offers a call to everybody except its owner', async ({ app, server, openPhone }) => {
  const machine = (await server.records('machines')).find(one => one.machineryName === '4LZ-8自走式小麦收割机')
  await app.start(`${page}?id=${machine.id}&type=2`)
  await expect(app.top.locator('tr')).toHaveText(['机器类型小麦收割机', `作业效率${machine.workEfficiency}亩/天`, '机器品牌其他'])
  await expect(app.top.getByText('电话联系')).toBeVisible()
  // Absence is checked after the call button has appeared; on a page that is still loading it
  // would hold for the wrong reason.
  await expect(app.top.getByText(/立即下单|在线沟通|评价/)).toHaveCount(0)

  const owner = await openPhone('driver')
  await owner.start(`${page}?id=${machine.id}&type=2`)
  await expect(owner.top.locator('tr')).toHaveCount(3)
  await expect(owner.top.getByText('电话联系')).toHaveCount(0)
})
