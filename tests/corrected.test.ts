/*
 * Submits several kinds of form in the app, loses the response to the first submission and checks
 * that a corrected second one doesn't leave two records. The forms table holds what differs
 * between the forms: who logs in, the address, how to fill in and send, and how to read the
 * published texts back from the server. One loop at the end turns the entries of this table into
 * tests with the same steps. The order matters there: the response has to be set to get lost
 * before the first text is sent, and the server is read before and after the user decides in the
 * dialog.
 */
import { CaseState } from '../src/domain/afterSales'
import { PostState } from '../src/domain/circle'
import { EnrolmentState } from '../src/domain/enrolment'
import { WorkState } from '../src/domain/farmWork'
import { people, type Person } from '../server/seed/users'
import { type App, expect, type LocalServer, test, villagePosition } from './journey'

/**
 * Sets the position outcome before tapping the row, so that it is in place by the time the app
 * needs it. The row has to open a list in which the clinic can be tapped.
 */
async function pickPlace(app: App, row: string) {
  for (let times = 0; times < 2; times++) await app.setOutcome('position', villagePosition)
  await app.tap(row)
  await app.tap('青禾村卫生室')
}
const fillIn = (placeholder: string | RegExp) => (app: App, text: string) => app.top.getByPlaceholder(placeholder).first().fill(text)
const tapButton = (name: string) => (app: App) => app.top.getByRole('button', { name, exact: true }).last().click()
/**
 * Needs at least one visible post among the records. Without one, find returns undefined and
 * reading its id throws.
 */
const idOfPost = async (server: LocalServer) => (await server.records('posts')).find(one => one.state === PostState.visible).id

interface Form {
  /** the farmer, if missing */
  who?: Person
  address: (server: LocalServer) => string | Promise<string>
  /** fills in what stays the same */
  begin?: (app: App) => Promise<unknown>
  /** fills in what the user corrects later */
  enter: (app: App, text: string) => Promise<unknown>
  /** the first text and the corrected one, if they aren't just words */
  texts?: [string, string]
  send: (app: App) => Promise<unknown>
  operation: string
  /** such texts on the server */
  published: (server: LocalServer) => Promise<string[]>
}

const forms: Record<string, Form> = {
  'farm work': {
    address: () => '/pages/farmWork/farmWork',
    async begin(app) {
      for (const [label, text] of [['地址', '青禾村'], ['工作标题', '收玉米']] as const) await app.top.getByLabel(label).fill(text)
      await app.tap('工作量')
      await app.top.getByRole('dialog').getByRole('spinbutton').fill('10')
      await app.top.getByRole('button', { name: '提交' }).click()
    },
    enter: (app, text) => app.top.getByLabel('输入价格').fill(text),
    async send(app) {
      const confirm = app.top.getByRole('dialog').getByRole('button', { name: '立即发布' })
      // The second submission may find the dialog still open from the first. isVisible answers at
      // once without waiting, so the button of the page is clicked just when the dialog has to be
      // opened first.
      if (!await confirm.isVisible()) await app.top.getByRole('button', { name: '立即发布' }).first().click()
      await confirm.click()
    },
    operation: 'zidiFarmWork/add',
    // A withdrawn work may stay among the records, so deleted ones and those in another state
    // don't count as published. The price is turned into a string because it is compared with the
    // typed text: 60 becomes '60'.
    published: async server => (await server.records('works'))
      .filter(one => one.workTitle === '收玉米' && one.farmState === WorkState.published && !one.deleted).map(one => String(one.workQuotation)),
    texts: ['45.5', '60'],
  },
  land: {
    address: () => '/pages/landRent/publishLand/publishLand',
    begin: app => pickPlace(app, '土地地址'),
    enter: (app, text) => app.top.getByRole('textbox').fill(text),
    send: tapButton('立即发布'),
    operation: 'saveLandLease',
    published: async server => (await server.records('landLeases')).map(one => one.landLeaseContent),
  },
  post: {
    address: () => '/pages/nongyouCircle/releaseNongyouCircle',
    enter: fillIn('请输入内容'),
    send: tapButton('发布'),
    operation: 'nongyouCircle/add',
    published: async server => (await server.records('posts')).map(one => one.content),
  },
  'comment on a post': {
    address: async server => `/pages/nongyouCircle/nongyouCircleDetails?id=${await idOfPost(server)}`,
    async enter(app, text) {
      await app.top.getByLabel('评论').click()
      await app.top.getByPlaceholder('请输入').fill(text)
    },
    send: tapButton('发送'),
    operation: 'nongyouCircleComment/add',
    published: async server => (await server.records('postComments')).map(one => one.comment),
  },
  'comment on an article': {
    address: async server => `/pages/textual/textual?id=${(await server.records('news'))[0].id}`,
    enter: fillIn('写下您的评论吧'),
    send: app => app.top.getByPlaceholder('写下您的评论吧').press('Enter'),
    operation: 'informationComments/add%20',
    published: async server => (await server.records('newsComments')).map(one => one.commentContent),
  },
  'after-sales claim': {
    who: 'worker',
    async address(server) {
      // The enrolment has to belong to the same worker that the who of this form logs in, and its
      // work has to be in progress.
      const isOwn = (one: any) => one.workingCondition === EnrolmentState.working && one.workerNumber === people.worker.id
      const { farmWorkNumber, id } = (await server.records('enrolments')).find(isOwn)
      return `/pages/appraise/applySales?type=1&id=${farmWorkNumber}&workId=${id}`
    },
    async begin(app) {
      await app.top.getByPlaceholder('请选择工作状态').click()
      await app.tap('作业中')
    },
    enter: fillIn('请输入售后原因'),
    send: tapButton('提交'),
    operation: 'afterFarmwork/add',
    // Cases in another state than asked are left out, so a claim that is no longer open doesn't
    // count as a second version.
    published: async server => (await server.records('afterSales')).filter(one => one.afterSalesStatus === CaseState.asked).map(one => one.exchangeInstructions),
  },
}

// Forms without texts of their own use the two sentences about the paddy field. They differ in one
// number, which makes the second a plausible correction of the first.
for (const [name, { who = 'farmer', address, begin, enter, send, operation, published, texts: [first, corrected] = ['出租9亩水田', '出租10亩水田'] }] of Object.entries(forms)) {
  test(`${name} that has arrived although its response was lost is not published again after a correction, but replaced if the user wants it`, async ({ app, server }) => {
    await app.setLogin(who)
    await app.start(await address(server))
    await begin?.(app)
    // Comes after begin, so that just the submission itself is affected.
    await app.loseResponse(operation)
    await enter(app, first)
    await send(app)
    await expect(app.toast).toHaveText('暂无网络连接')
    // Keeps the two texts of this test and drops whatever else the server holds, such as seeded
    // posts or comments. A duplicate would show up as a second element.
    const versions = async () => (await published(server)).filter(one => [first, corrected].includes(one))
    expect(await versions()).toEqual([first])
    await enter(app, corrected)
    await send(app)
    await expect(app.dialog).toContainText('上次提交其实成功了')
    await expect(app.dialog).toContainText(first)
    // The corrected text must not be on the server while the dialog is still asking.
    expect(await versions()).toEqual([first])
    await app.dialog.getByText('撤回上次的，提交这次的').click()
    // Withdrawing and sending again take a while after the click, hence the polling. The result
    // must be the corrected text alone, once.
    await expect.poll(versions).toEqual([corrected])
  })
}
