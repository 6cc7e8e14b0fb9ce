/*
 * Exercises the page of a single farm work and its shared counterpart: signing up, contacting the
 * publisher, cancelling, deleting, sharing and playing the video. Suitable works are looked up in
 * the server's records by state and owner, not by fixed ids. To create rare situations the tests
 * rewrite, hold or abort answers, and they install a fake clock before the page starts wherever a
 * delay matters. Request recorders are likewise created before the taps they count, and the
 * server's records or the recorded phone calls confirm the outcome.
 */
import { EnrolmentState } from '../src/domain/enrolment'
import { WorkState } from '../src/domain/farmWork'
import { people } from '../server/seed/users'
import { type App, expect, waitForTransition, test, type LocalServer } from './journey'

const workPage = '/pages/farming/farming'
const sharedPage = '/pages/share/farmingShare'

/** A farm work of another user, for several days and paid by the day. */
const workOfOther = async (server: LocalServer) =>
  (await server.records('works')).find(one => one.farmState === WorkState.published && one.createBy !== people.farmer.id && one.workloadUnit === 1 && one.workloadMu > 1)

/** A farm work of the farmer for which nobody has signed up. */
const workWithoutEnrolments = async (server: LocalServer) => {
  // Enrolments refer to their work by `farmWorkNumber`, so a work whose id is absent from this
  // list has none. Cancelling and deleting need such a work, as enrolments change what the
  // publisher may do and which buttons appear.
  const worksWithEnrolments = (await server.records('enrolments')).map(one => one.farmWorkNumber)
  return (await server.records('works')).find(one => one.farmState === WorkState.published && one.createBy === people.farmer.id && !worksWithEnrolments.includes(one.id))
}

/**
 * The returned list grows as requests are made, so it has to be created before the taps and can be
 * checked at any later point.
 */
const signUpRequests = (app: App) => app.requests('/zidiOrderEvaluation/add')

test('a worker signs up once despite a second tap, and is led to the enrolment', async ({ app, server }) => {
  const work = await workOfOther(server)
  const requests = signUpRequests(app)
  // With the fake clock the delay before the page moves on passes at once. It is installed before
  // the start so that the page's timers use it.
  await app.page.clock.install()
  await app.setLogin('worker')
  await app.start(`${workPage}?id=${work.id}`)
  await app.tap('立即报名')
  await expect(app.top.locator('.ask')).toContainText(`作业量：${work.workloadMu}天`)
  // The second tap follows while the sheet may still be open, and a single request must result.
  await app.tap('确认报名')
  await app.tap('确认报名')
  await expect(app.toast).toHaveText('报名成功')
  expect(requests).toHaveLength(1)
  // The newest enrolment comes first in the records. The amount is quantity times price as text
  // with two decimals: 3 days at 150 would give "450.00".
  expect((await server.records('enrolments'))[0]).toMatchObject({
    farmWorkNumber: work.id, workerNumber: people.worker.id, workingCondition: EnrolmentState.signedUp,
    payAmount: (work.workloadMu * work.workQuotation).toFixed(2),
  })

  // The toast stays for a while before the page leads on, and 3.2 seconds are enough for that.
  await app.page.clock.runFor(3200)
  await expect.poll(app.address).toBe(`/pages/findWprk/findWprk?id=${work.id}`)
  await app.back()
  // Back on the work, the button now names the existing enrolment, and tapping it must not open
  // the sheet for signing up.
  await app.tap('已报名')
  await expect(app.top.locator('.ask')).toBeHidden()
})

test('a lost answer about the publisher or the own enrolment hides the button for signing up only until the next tap', async ({ app, server }) => {
  const work = await workOfOther(server)
  await app.setLogin('worker')
  for (const operation of ['queryPublisherInfo', 'queryWorkerNumber']) {
    // Starts waiting before the page loads, otherwise the failure could pass unnoticed.
    const lost = app.page.waitForEvent('requestfailed')
    await app.page.route(`**/${operation}?*`, route => route.abort(), { times: 1 })
    // The operation is appended so that the address of the second round differs from that of the
    // first.
    await app.start(`${workPage}?id=${work.id}&${operation}`)
    await lost
    await expect(app.top.getByText('立即报名')).toBeHidden()
    // A tap on the title is enough to make the page ask again. The route aborted one request only,
    // so this time the answer arrives.
    await app.tap(work.workTitle)
    await expect(app.top.getByText('立即报名')).toBeVisible()
  }
})

test('a worker who goes on to the chat after signing up is not pulled away from it, and finds the sign-up on coming back', async ({ app, server }) => {
  const work = await workOfOther(server)
  // Keeps the sign-up unanswered while the worker closes the sheet and opens the chat, so that
  // success arrives on another page.
  const release = await app.holdRequests('**/zidiOrderEvaluation/add')
  await app.page.clock.install()
  await app.setLogin('worker')
  await app.start(`${workPage}?id=${work.id}`)
  await app.tap('立即报名')
  await app.tap('确认报名')
  // With the sheet open, going back closes it and stays on the work.
  await app.back()
  await expect(app.top.locator('.ask')).toBeHidden()
  await app.top.getByLabel('在线沟通').click()
  const chat = '/pages/chatPages/chatPersonal/chatPersonal'
  await expect.poll(app.address).toContain(chat)
  release()
  await expect(app.toast).toHaveText('报名成功')
  // The same span that leads to the enrolment when the worker has stayed on the page. Here the
  // chat must remain.
  await app.page.clock.runFor(3200)
  await expect.poll(app.address).toContain(chat)
  await app.back()
  await expect(app.top.getByText('已报名', { exact: true })).toBeVisible()
  await expect.poll(app.address).toContain(workPage)
})

test('a sign-up can be sent again at once after a network error, but only after some seconds when it was refused', async ({ app, server }) => {
  const { id } = await workOfOther(server)
  const requests = signUpRequests(app)
  // One entry per attempt, in order: `undefined` aborts the request, 1 reports a clash and '1000'
  // a full work. The clash is a number here and text in the next test, and the page has to
  // understand both.
  const answers = [undefined, 1, '1000']
  await app.page.route('**/zidiOrderEvaluation/add', route => {
    const result = answers.shift()
    return result ? route.fulfill({ json: { success: true, result } }) : route.abort()
  })
  await app.page.clock.install()
  await app.setLogin('worker')
  await app.start(`${workPage}?id=${id}`)
  await app.tap('立即报名')
  await app.tap('确认报名')
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.tap('确认报名')
  await expect(app.toast).toHaveText('您报名的农活与您已报名的农活冲突')
  // A refusal closes the sheet within a second, whereas the network error before it left the sheet
  // open for another try.
  await app.page.clock.runFor(1000)
  await expect(app.top.locator('.ask')).toBeHidden()

  await app.tap('立即报名')
  await app.tap('确认报名')
  await app.page.clock.runFor(5000)
  // Still two requests after five more seconds: the tap during the waiting time was dropped, not
  // postponed. The next tap is sent.
  expect(requests).toHaveLength(2)
  await app.tap('确认报名')
  await expect(app.toast).toHaveText('报名人数已满')
  await app.page.clock.runFor(5000)
  // After a refusal the page must not lead on to the enrolment, however long one waits.
  await expect.poll(app.address).toBe(`${workPage}?id=${id}`)
})

test('a sign-up whose answer got lost has succeeded if the server calls the next try a clash', async ({ app, server }) => {
  const { id } = await workOfOther(server)
  let tries = 0
  await app.page.route('**/zidiOrderEvaluation/add', async route => {
    // The first try reaches the server through `route.fetch`, so the sign-up is stored although
    // the page sees a network error. The second try gets the clash that this causes. In the
    // previous test the same result follows a request that never arrived and counts as a refusal,
    // so the code alone does not decide.
    if (tries++) return route.fulfill({ json: { success: true, result: '1' } })
    await route.fetch()
    return route.abort()
  })
  await app.setLogin('worker')
  await app.start(`${workPage}?id=${id}`)
  await app.tap('立即报名')
  await app.tap('确认报名')
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.tap('确认报名')
  await expect(app.toast).toHaveText('报名成功')
  await expect.poll(app.address).toBe(`/pages/findWprk/findWprk?id=${id}`)
})

test('signing up needs a login and a verified name, and a farm work without a price only offers phone and chat', async ({ app, server, openPhone }) => {
  const { id, contactPhone, createBy } = await workOfOther(server)
  const requests = signUpRequests(app)
  for (const button of ['立即报名', '在线沟通']) {
    await app.start(`${workPage}?id=${id}`)
    // One button is found by its text, the other by its label, and `or` covers both in one loop.
    await app.top.getByText(button).or(app.top.getByLabel(button)).click()
    await expect.poll(app.address, button).toBe('/pages/login/login')
  }
  // Being sent to the login must happen before anything is posted.
  expect(requests).toEqual([])

  const newcomer = await openPhone('newcomer')
  await newcomer.start(`${workPage}?id=${id}`)
  await newcomer.tap('立即报名')
  await expect.poll(newcomer.address).toBe('/pages/setup/authentication/authentication')

  // Removes the price from the answer on its way to the page and keeps the other fields. The
  // record on the server still has its price.
  await newcomer.page.route('**/zidiFarmWork/queryById', async route => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, result: { ...reply.result, workQuotation: '' } } })
  })
  await newcomer.setOutcome('permission', 'granted')
  await newcomer.start(`${workPage}?id=${id}`)
  await newcomer.top.locator('footer').getByText('电话联系').click()
  // The call has to go to the number of this work, and just once.
  await expect.poll(() => newcomer.phoneCalls('call')).toEqual([[contactPhone]])
  // Without a price there is neither an amount nor a way to sign up.
  await expect(newcomer.top.getByText(/￥|立即报名/)).toHaveCount(0)
  await newcomer.top.getByLabel('在线沟通').click()
  await expect.poll(newcomer.address).toContain(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${createBy}&`)
})

test('a farm work from the short form names neither price nor phone number, so workers write to its publisher', async ({ app, openPhone, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/farmWork/newFarmWork')
  await app.top.getByPlaceholder('例:找无人机打农药').fill('找人看看我的地')
  await app.top.getByPlaceholder('请输入内容').fill('来了再说')
  // A double tap posts it once, and so does a retry after an answer that got lost
  const answerLost = app.page.waitForEvent('requestfailed')
  // The server stores the farm work, but the page is told that the request failed. Because of
  // `times` the retry goes through normally.
  await app.page.route('**/zidiFarmWork/add', async route => {
    await route.fetch()
    await route.abort()
  }, { times: 1 })
  await app.top.getByRole('button', { name: '立即发布' }).dblclick()
  // The toast belongs to the lost answer, so the retry must not begin before the request has
  // failed.
  await answerLost
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.top.getByRole('button', { name: '立即发布' }).dblclick()
  await expect(app.toast).toHaveText('发布成功')
  await server.command('hurry')
  const works = (await server.records('works')).filter(one => one.workTitle === '找人看看我的地')
  // Four taps and two attempts have to end in one farm work.
  expect(works).toHaveLength(1)

  const workerPhone = await openPhone('worker')
  await workerPhone.start(`${workPage}?id=${works[0].id}`)
  // The locator must match a single element here, so this also shows that the footer has no other
  // button.
  await expect(workerPhone.top.locator('footer').getByRole('button')).toHaveText('在线沟通')
  await expect(workerPhone.top.getByText(/￥|电话联系/)).toHaveCount(0)
  await workerPhone.top.locator('footer').getByText('在线沟通').click()
  await expect.poll(workerPhone.address).toContain(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.farmer.id}&name=${people.farmer.name}&`)
  await expect(workerPhone.top.getByText('面议')).toBeVisible()
})

// Whoever came from the list goes back to it at its plain address. After a direct start the page
// opens the list with `indentStatus=3` instead.
for (const [from, to] of [['their own list', '/pages/MyFarm/MyFarm'], ['anywhere else', '/pages/MyFarm/MyFarm?indentStatus=3']] as const) {
  test(`a publisher who has come from ${from} cancels a farm work and returns to the right list`, async ({ app, server }) => {
    const { id, workTitle, workDetails } = await workWithoutEnrolments(server)
    await app.page.clock.install()
    await app.setLogin('farmer')
    if (from === 'their own list') {
      await app.start('/pages/MyFarm/MyFarm')
      // Titles may repeat in the list, so the details narrow the choice before the first match is
      // taken.
      await app.top.locator('article', { hasText: workTitle }).filter({ hasText: workDetails }).first().click()
    } else await app.start(`${workPage}?id=${id}`)
    await app.tap('取消发布')
    await app.tap('确认')
    await expect(app.toast).toHaveText('取消成功')
    // The return follows the toast after a delay of at most 2.2 seconds, which the fake clock
    // skips.
    await app.page.clock.runFor(2200)
    await expect.poll(app.address).toBe(to)
    expect((await server.records('works')).find(one => one.id === id).farmState).toBe(WorkState.cancelled)
  })
}

test('a farm work can be deleted, but not while a worker is working on it', async ({ app, server }) => {
  const { id } = await workWithoutEnrolments(server)
  await app.setLogin('farmer')
  const remove = async () => {
    await app.tap('删除')
    await expect(app.dialog).toContainText('删除后不可恢复，您确定删除此农活吗?')
    await app.dialog.getByRole('button', { name: '确定' }).click()
  }
  // In an enrolment `createBy` is compared with the farmer, who published the work, while the
  // worker is in `workerNumber`.
  const order = (await server.records('enrolments')).find(one => one.createBy === people.farmer.id && one.workingCondition === EnrolmentState.working)
  await app.start(`${workPage}?id=${order.farmWorkNumber}`)
  await remove()
  await expect(app.toast).toHaveText('还有人在干这条农活，完成后才能删除')
  await expect(app.top.getByText('查看已报名')).toBeVisible()

  // Changing the hash moves to the other work without reloading the app.
  await app.page.evaluate(address => (location.hash = address), `${workPage}?id=${id}`)
  // Both works have the delete button, so the test waits for one that belongs to the second.
  // Otherwise `remove` could still hit the first.
  await expect(app.top.getByText('取消发布')).toBeVisible()
  await remove()
  await expect(app.toast).toHaveText('删除成功!')
  await expect.poll(app.address).not.toContain(id)

  // An old address of the deleted work must explain itself, and its back button must lead away
  // from it.
  await app.start(`${workPage}?id=${id}`)
  await expect(app.toast).toHaveText('这条农活已经删除了')
  await app.top.getByLabel('返回').click()
  await expect.poll(app.address).not.toContain(id)
})

test('a farm work and its shared page load after a network error', async ({ app, server }) => {
  const { id } = await workWithoutEnrolments(server)
  await app.setLogin('farmer')
  // The two pages load the work through different operations, so each gets its own interrupted
  // request. `times` lets the reload succeed.
  for (const [address, operation] of [[workPage, 'queryById'], [sharedPage, 'queryByIdH5']]) {
    await app.page.route(`**/zidiFarmWork/${operation}`, route => route.abort(), { times: 1 })
    await app.start(`${address}?id=${id}`)
    await app.tap('重新加载')
    await expect(app.top.getByText('取消发布'), address).toBeVisible()
  }
  // Taps on the shared page can open the app, but reloading must not count as one of them.
  expect(await app.phoneCalls('openapp')).toEqual([])
})

test('a farm work can be shared as a card, as a link and as a saved poster', async ({ app, server }) => {
  const work = await workOfOther(server)
  const posters = app.requests('createPosterImage')
  await app.setLogin('farmer')
  await app.start(`${workPage}?id=${work.id}`)
  const share = app.top.getByLabel('分享')
  for (const way of ['微信', '朋友圈']) {
    // Each name appears on two buttons: the first shares the card, the second the link. The
    // outcome alternates between success and failure, as the sheet has to close after both.
    for (const panel of [0, 1]) {
      await app.setOutcome('wxshare', panel ? 'fail' : 'success')
      await share.click()
      await app.top.getByRole('button', { name: way }).nth(panel).click()
      await expect(app.top.getByText('转发')).toBeHidden()
    }
  }
  // Both ways of sharing expect this same card, so its address says `wxShareType=friend` for the
  // moments too. Only part of the address is compared, because the part before the hash depends on
  // the server.
  const card = {
    title: work.workTitle, summary: '点击查看完整内容',
    href: expect.stringContaining(`/#/pages/share/share?infoNo=${work.id}&wxShareType=friend&resourceType=zidi_work`), imageUrl: expect.stringContaining(work.workplacePhoto),
  }
  const link = { title: '青垄禾', summary: work.workTitle, href: expect.stringContaining(`/#${sharedPage}?id=${work.id}`) }
  expect(await app.phoneCalls('wxshare')).toMatchObject([['friend', card], ['friend', link], ['wx_moment', card], ['wx_moment', link]])

  await share.click()
  await app.tap('生成图片')
  // The download may begin during the tap, so waiting for it starts earlier.
  const saving = app.page.waitForEvent('download')
  await app.tap('保存图片')
  expect((await saving).suggestedFilename()).toMatch(/\.jpg$/)
  await expect(app.toast).toHaveText('保存成功')
  // A comparison with an array also checks its length: the poster was made once, and its address
  // is the one on the card.
  expect(posters.map(one => one.postDataJSON()))
    .toMatchObject([{ mainImage: work.workplacePhoto, title: work.workTitle, price: work.workQuotation, originalPrice: '', openUrl: card.href }])
  await app.tap('关闭')
  await expect(app.top.getByAltText('海报')).toBeHidden()
})

test('the video of a farm work can be played, and its poster shows the photo instead', async ({ app, server }) => {
  const work = await workOfOther(server)
  const video = '/films/harvest.mp4'
  // Photos and videos share one field, separated by commas. The video is put first, so a page that
  // simply took the first entry as the picture would be caught.
  await app.page.route('**/zidiFarmWork/queryById', async route => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, result: { ...reply.result, workplacePhoto: `${video},${work.workplacePhoto}` } } })
  })
  const posters = app.requests('createPosterImage')
  await app.start(`${workPage}?id=${work.id}`)
  const [cover, photo] = [0, 1].map(place => app.top.locator('.photos > div').nth(place))
  // An image that failed to load has a `naturalWidth` of 0, so a larger value shows that the cover
  // of the video really appears.
  await expect.poll(() => cover!.locator('img').evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
  await cover!.click()
  await expect.poll(app.address).toBe(`/pages/video/video?src=${video}`)
  await app.back()
  await photo!.click()
  // The preview holds the photo alone, without an entry for the video.
  await expect(app.page.locator('.van-image-preview__image')).toHaveCount(1)
  await app.back()

  await app.top.getByLabel('分享').click()
  await app.tap('生成图片')
  await expect.poll(() => posters.map(one => one.postDataJSON())).toMatchObject([{ mainImage: work.workplacePhoto }])
})

test('on the shared page of a farm work, taps on the first screen open the app, and the buttons further down work', async ({ app, server }) => {
  const work = await workWithoutEnrolments(server)
  // Forty lines of details push the buttons below the first screen. The other fields drive what is
  // shown: an empty price becomes 面议, '1,3' gives the two industry tags, and '1' the one for
  // meals.
  await app.page.route('**/zidiFarmWork/queryByIdH5', async route => {
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, result: {
      ...reply.result, workDetails: '地头有井。\n'.repeat(40), workQuotation: '', industryRequired: '1,3', provideMeals: '1',
    } } })
  })
  await app.setLogin('farmer')
  await app.start(`${sharedPage}?id=${work.id}`)
  await expect(app.top.getByText('面议')).toBeVisible()
  for (const tag of ['种植业', '渔业', '提供餐食']) await expect(app.top.getByText(tag, { exact: true })).toBeVisible()
  await waitForTransition(app.page)
  // A forced click skips the checks that the button has stopped moving and receives the tap
  // itself. The transition therefore has to be awaited beforehand, and the tap counts for whatever
  // lies at that spot.
  await app.top.getByText('取消发布').click({ force: true })
  await expect.poll(() => app.phoneCalls('openapp')).toEqual([[expect.stringMatching(/^qinglonghe:\/\//)]])

  await app.top.getByText('已发布').scrollIntoViewIfNeeded()
  // Scrolls past the first screen, after which the same button takes an ordinary tap and cancels
  // the work.
  await app.page.mouse.wheel(0, 2000)
  await app.tap('取消发布')
  await app.tap('确认')
  await expect(app.toast).toHaveText('取消成功')
  // Still the one call from the first screen: the later taps did their own job.
  expect(await app.phoneCalls('openapp')).toHaveLength(1)
})

test.describe('inside WeChat', () => {
  // The page can recognise WeChat by `MicroMessenger` in the user agent. The setting applies to
  // the whole group, which is why this test has its own.
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 13) MicroMessenger/8.0' })

  test('every tap on a shared farm work asks to open it in another browser', async ({ app, server }) => {
    const work = await workOfOther(server)
    await app.start(`${sharedPage}?id=${work.id}`)
    const hint = app.top.getByText('微信暂不支持，请用浏览器打开')
    await expect(app.top.getByText(work.workTitle)).toBeVisible()
    await waitForTransition(app.page)
    // The second round shows that the hint returns after it has been closed.
    for (let tap = 0; tap < 2; tap++) {
      await app.top.getByText(work.workTitle).click({ force: true })
      await hint.click()
      await expect(hint).toBeHidden()
    }
    expect(await app.phoneCalls('openapp')).toEqual([])
  })
})
