import { ApprovalState, PostState } from '../src/domain/circle'
import { type App, expect, test, villagePosition } from './journey'

const feed = '/pages/nongyouCircle/nongyouCircle'
const button = ({ top }: App, name: string) => top.getByRole('button', { name, exact: true })
const choose = ({ top }: App, decision: string) => top.getByRole('radio', { name: decision }).click()

test('a rejected post appears in the feed after its author has corrected it and an operator has approved it', async ({ app, server, openPhone }) => {
  const newestApproval = async () => `/pages/nongyouCircle/nongyouCircleDetailssp?id=${(await server.records('postApprovals'))[0].id}`
  await app.setLogin('farmer')
  await app.start('/pages/nongyouCircle/releaseNongyouCircle')
  await app.top.getByPlaceholder('请输入内容').fill('新磨的<b>玉米面</b>，便宜卖')
  await button(app, '发布').click()
  await expect(app.toast).toHaveText('发布成功')

  const operator = await openPhone('operator')
  await operator.start(await newestApproval())
  await expect(operator.top.getByText('新磨的<b>玉米面</b>，便宜卖')).toBeVisible()
  await expect(button(operator, '修改')).toBeDisabled()
  await button(operator, '提交').click()
  await expect(operator.toast).toHaveText('请选择是否通过审核')
  await choose(operator, '驳回')
  await button(operator, '提交').click()
  await expect(operator.toast).toHaveText('请输入审批意见')
  await operator.top.getByPlaceholder('请输入').fill('没有价钱')
  await button(operator, '提交').click()
  await expect(operator.top.getByText('周明')).toBeVisible()
  await expect(button(operator, '提交')).toBeDisabled()
  await expect(button(operator, '修改')).toBeEnabled()

  // The reason never goes without its decision, even if a colleague has approved the post meanwhile
  const [{ id, dataId }] = await server.records('postApprovals')
  const approve = { id, dataId, state: ApprovalState.passed, approvalOpinion: '' }
  await operator.page.evaluate(data => fetch('/system/reviewRecordNongyouCircle/edit', {
    method: 'PUT', headers: { 'X-Access-Token': JSON.parse(localStorage.getItem('token')!), 'content-type': 'application/json' }, body: JSON.stringify(data),
  }), approve)
  await operator.top.getByPlaceholder('请输入').fill('请写明价钱')
  await button(operator, '修改').click()
  await expect.poll(async () => (await server.records('postApprovals'))[0]).toMatchObject({ state: ApprovalState.rejected, approvalOpinion: '请写明价钱' })

  await app.start(feed)
  const ownPost = app.top.locator('.post-card', { hasText: '玉米面' })
  await expect(ownPost).toContainText(/审核失败.*失败原因：请写明价钱/)
  await ownPost.getByText('编辑').click()
  await app.top.getByPlaceholder('请输入内容').fill('新磨的玉米面，三块一斤')
  await button(app, '保存并提交复审').click()
  await expect(app.toast).toHaveText('提交成功')
  await expect(ownPost).toContainText('审核中')

  await operator.start(await newestApproval())
  await expect(operator.top.getByText('新磨的玉米面，三块一斤')).toBeVisible()
  await choose(operator, '通过')
  await button(operator, '提交').click()
  await expect(operator.top.getByText('周明')).toBeVisible()

  const reader = await openPhone('neighbour')
  await reader.start(feed)
  await expect(reader.top.locator('.post-card', { hasText: '新磨的玉米面，三块一斤' })).toBeVisible()
})

test('an operator sees what somebody else has decided meanwhile, and replaces it only with "修改"; an own decision whose answer was lost counts', async ({ app, server }) => {
  const post = async (content: string) => {
    await server.requestAs('farmer', 'system/nongyouCircle/add', { content, images: '/mag/a.jpg' })
    return `/pages/nongyouCircle/nongyouCircleDetailssp?id=${(await server.records('postApprovals'))[0].id}`
  }
  const stored = async () => (await server.records('postApprovals'))[0]
  const opinion = app.top.getByPlaceholder('请输入')
  await app.setLogin('operator')
  await app.start(await post('新磨的玉米面'))
  await choose(app, '驳回')
  await opinion.fill('没有价钱')
  await server.command('hurry')
  await button(app, '提交').click()
  await expect(app.dialog).toContainText('系统审核已审核：通过')
  await app.dialog.getByText('知道了').click()
  await app.page.reload()
  await expect(app.top.getByText('系统审核')).toBeVisible()
  await expect(opinion).toHaveValue('没有价钱')
  expect(await stored()).toMatchObject({ state: ApprovalState.passed, approvalOpinion: '' })
  await button(app, '修改').click()
  await expect(app.top.getByText('周明')).toBeVisible()
  expect(await stored()).toMatchObject({ state: ApprovalState.rejected, approvalOpinion: '没有价钱' })

  await app.start(await post('自家的小米'))
  await choose(app, '通过')
  const sent = app.requests('reviewRecordNongyouCircle/edit')
  await app.loseResponse('reviewRecordNongyouCircle/edit')
  await button(app, '提交').click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await button(app, '提交').click()
  await expect(app.top.getByText('周明')).toBeVisible()
  await expect(button(app, '修改')).toBeEnabled()
  expect(sent).toHaveLength(1)
})

test('an operator can save changes to a post only after the post has loaded and the new pictures have uploaded', async ({ app, page, server }) => {
  const post = async () => (await server.records('posts')).find(one => one.id === before.id)
  const before = (await server.records('posts')).find(one => one.state === PostState.visible && one.images.split(',').length === 4)
  const operation = '**/selectNongyouCircleById?*'
  await page.route(operation, route => route.abort())
  await app.setLogin('operator')
  await app.start(`/pages/nongyouCircle/nongyouCircleEdit?id=${before.id}&typeY=bj`)
  await expect(button(app, '重新加载')).toBeVisible()
  await expect(button(app, '保存')).toHaveCount(0)
  await page.unroute(operation)
  await button(app, '重新加载').click()

  await app.top.getByLabel('删除图片').first().click()
  await expect(app.top.getByText('3/9')).toBeVisible()
  const releaseUpload = await app.holdRequests('**/merchant/common/upload')
  await app.pickFiles(app.top.getByLabel('添加图片'), ['places/well.svg'], '从相册选择')
  await expect(button(app, '上传中')).toBeVisible()
  releaseUpload()
  await expect(app.top.getByText('4/9')).toBeVisible()

  for (let step = 0; step < 2; step++) await app.setOutcome('position', villagePosition)
  await app.top.getByText(before.position).click()
  await app.tap('青禾村卫生室')
  await expect(app.top.getByText('青禾村卫生室')).toBeVisible()

  await app.top.getByPlaceholder('请输入内容').fill('')
  await button(app, '保存').click()
  await expect(app.toast).toHaveText('请输入内容')
  await app.top.getByPlaceholder('请输入内容').fill('改好了')
  await button(app, '保存').dblclick()
  await expect(app.toast).toHaveText('编辑成功')
  await expect.poll(app.address).not.toContain('nongyouCircleEdit')
  expect(await post()).toEqual({
    ...before, content: '改好了', position: '青禾村卫生室', longitude: expect.closeTo(115.5, 0), latitude: expect.closeTo(35.2, 0),
    images: expect.stringMatching(new RegExp(`^${before.images.split(',').slice(1).join()},/farm_work/\\w+\\.svg$`)),
  })

  await app.start(`/pages/nongyouCircle/nongyouCircleEdit?id=${before.id}&typeY=xq`)
  await expect(app.top.getByText('审核通过')).toBeVisible()
  await expect(app.top.getByPlaceholder('请输入内容')).toBeDisabled()
  await expect(app.top.getByAltText('图片')).toHaveCount(4)
  await expect(button(app, '保存')).toHaveCount(0)
})
