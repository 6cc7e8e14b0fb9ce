/*
 * Follows a post from choosing photos or a video to publishing, correction and review, with
 * uploads that fail, wait or end late. Each test logs in as the farmer before it opens a page, and
 * the small helpers open the form with its content in the address and find its fields. The page
 * shows what the user is told, and the records on the server prove what was really saved, so
 * several tests check both.
 */
import { PostState } from '../src/domain/circle'
import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

const open = (app: App, query: Record<string, string>) => app.start(`/pages/nongyouCircle/releaseNongyouCircle?${new URLSearchParams(query)}`)
const textField = (app: App) => app.top.getByPlaceholder('请输入内容')
const button = (app: App, name: string) => app.top.getByRole('button', { name, exact: true })

const addFiles = (app: App, buttonLabel: string, ...files: string[]) => app.pickFiles(app.top.getByLabel(buttonLabel), files, '从相册选择')

test('photos, a text and a place are published as one post, also on a double tap', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  await open(app, { images: JSON.stringify(['/places/field-corn.svg']) })
  const pictures = app.top.getByLabel('删除图片')
  await expect(pictures).toHaveCount(1)

  // One of the two uploads fails
  let count = 0
  // Aborts the first upload and lets the second through. After these two the route is used up, so
  // the later uploads run normally.
  await page.route('**/sys/common/upload', route => (++count === 1 ? route.abort() : route.continue()), { times: 2 })
  await addFiles(app, '添加图片', 'places/orchard.svg', 'places/well.svg')
  await app.dialog.getByText('取消').click()
  await expect(app.toast).toHaveText('暂无网络连接')
  // Still just the picture from the address: after 取消 the form does not take the one photo that
  // did arrive.
  await expect(pictures).toHaveCount(1)

  const finishUploads = await app.holdRequests('**/sys/common/upload')
  await addFiles(app, '添加图片', 'places/orchard.svg', 'films/drone.mp4_picture.jpg')
  await expect(button(app, '上传中')).toBeVisible()
  finishUploads()
  await expect(app.top.getByText('3/9')).toBeVisible()
  await button(app, '发布').click()
  await expect(app.toast).toHaveText('请输入内容')
  await textField(app).fill('今年的玉米')

  await app.setOutcome('position', { longitude: 115.56, latitude: 35.24 })
  await app.setOutcome('position', { longitude: 115.502182, latitude: 35.230522 })
  await app.tap('所在位置')
  await app.tap('青禾村卫生室')
  const position = '山东省菏泽市牡丹区青禾村中心街5号青禾村卫生室'
  await expect(app.top.getByText(position)).toBeVisible()
  // Who only looks at the map again keeps the place
  await app.setOutcome('position', { longitude: 115.6, latitude: 35.3 })
  await app.tap(position)
  await expect.poll(app.address).toContain('positioningAddress')
  await app.back()
  await expect(app.top.getByText(position)).toBeVisible()

  await button(app, '发布').dblclick()
  await expect(app.toast).toHaveText('发布成功')
  await expect.poll(app.address).not.toContain('releaseNongyouCircle')
  const posts = (await server.records('posts')).filter(one => one.content === '今年的玉米')
  // toEqual compares the whole list, so a second post from the double click would fail. The
  // coordinates must not be the 115.6 and 35.3 of the later look at the map, and the images keep
  // their order: the one from the address, then the two uploads as picked.
  expect(posts).toEqual([expect.objectContaining({
    createBy: people.farmer.id, state: PostState.inReview, videos: '', position, longitude: 115.56, latitude: 35.24,
    images: expect.stringMatching(/^\/places\/field-corn\.svg,\/mag\/\w+\.svg,\/mag\/\w+\.jpg$/),
  })])
})

test('a post begins with the photos that have arrived', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/nongyouCircle/nongyouCircle')
  await app.top.getByLabel('发布').click()
  // One of three uploads fails, so the form opens with 2/9 after 取消. A form that is already open
  // drops such a batch instead.
  await page.route('**/sys/common/upload', route => route.abort(), { times: 1 })
  await app.pickFiles(app.top.getByRole('button', { name: '相册(照片)' }), ['places/orchard.svg', 'places/well.svg', 'places/field-corn.svg'])
  await app.dialog.getByText('取消').click()
  await expect(app.top.getByText('2/9')).toBeVisible()
})

test('who reads on elsewhere while the photos are uploaded stays there, and gets the form on coming back', async ({ app, page }) => {
  const chooseTab = (name: string) => page.locator('.tab-bar').getByText(name).click()
  await app.setLogin('farmer')
  await app.start('/pages/nongyouCircle/nongyouCircle')
  await app.top.getByLabel('发布').click()
  const finishUpload = await app.holdRequests('**/sys/common/upload')
  await app.pickFiles(app.top.getByRole('button', { name: '相册(照片)' }), ['places/orchard.svg'])
  await chooseTab('我的')
  // The upload ends while another tab is shown. The form must not open over it, so the address
  // stays at that tab, and the photo waits for the return.
  finishUpload()
  await expect(app.toast).toHaveText('上传成功')
  await expect.poll(app.address).toBe('/pages/mine/mine')
  await chooseTab('农友圈')
  await expect(app.top.getByText('1/9')).toBeVisible()
})

test('who corrects a rejected post again, after the response to the first correction was lost, reads that the first one is in review', async ({ app, server }) => {
  const { id } = (await server.records('posts')).find(one => one.state === PostState.rejected)
  await app.setLogin('farmer')
  await open(app, { id })
  const resubmit = button(app, '保存并提交复审')
  // The server carries out the first submission although the page reads it as a network error, so
  // the two disagree about the post from here on.
  await app.loseResponse('nongyouCircle/reApprove')
  await textField(app).fill('自家的面粉')
  await resubmit.click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await textField(app).fill('自家的面粉，石磨的')
  await resubmit.click()
  // The negative lookahead makes sure that the dialog quotes the text the server received, 自家的面粉,
  // and not the longer one just typed.
  await expect(app.dialog).toContainText(/上次提交其实成功了自家的面粉(?!，石磨的)/)
  await app.dialog.getByText('知道了').click()
  await textField(app).fill('自家的面粉')
  // Sent with the same text as the first submission, this one counts as a success and brings no
  // dialog about a conflict.
  await resubmit.click()
  await expect(app.toast).toHaveText('提交成功')
  expect((await server.records('posts')).find(one => one.id === id)).toMatchObject({ content: '自家的面粉', state: PostState.inReview })
})

test('a rejected post can be edited and submitted again, and a refused submission keeps the edited text', async ({ app, page, server }) => {
  // Uses id before its declaration, which works because the function is first called further down.
  // Each call reads the records afresh.
  const post = async () => (await server.records('posts')).find(one => one.id === id)
  const { id, images, position } = (await server.records('posts')).find(one => one.state === PostState.rejected)
  await app.setLogin('farmer')
  await app.start(`/pages/nongyouCircle/nongyouCircleDetails?id=${id}`)
  await app.tap('编辑')
  await expect.poll(app.address).toContain('releaseNongyouCircle')
  await expect(app.top.getByText(position)).toBeVisible()
  await textField(app).fill('自家的面粉，石磨的')
  await app.top.getByLabel('清除位置').click()
  // The place was cleared just before; a denied position must leave it empty and not bring the old
  // one back.
  await app.setOutcome('position', 'denied')
  await app.tap('所在位置')
  await expect(app.toast).toHaveText('获取位置失败，请检查权限设置')

  const resubmit = button(app, '保存并提交复审')
  await page.route('**/reApprove', route => route.fulfill({ json: { success: false, message: '系统繁忙' } }), { times: 1 })
  await resubmit.click()
  await expect(app.toast).toHaveText('系统繁忙')
  // The exact name keeps this button apart from 保存并提交复审. Plain saving stores the text and the
  // cleared place but leaves the post rejected.
  await button(app, '保存').click()
  await expect(app.toast).toHaveText('保存成功')
  expect(await post()).toMatchObject({ state: PostState.rejected, content: '自家的面粉，石磨的', images, position: '', longitude: '' })

  // On another phone, the user adds a picture
  const newImages = `${images},/places/field-corn.svg`
  // The open form does not know of this picture. The submission below must not replace the newer
  // list with its older one, while the cleared place is still sent as empty text.
  await server.requestAs('farmer', 'system/nongyouCircle/edit', { id, content: '自家的面粉，石磨的', images: newImages })
  const [sent] = await Promise.all([page.waitForRequest('**/reApprove'), resubmit.click()])
  expect(sent.postDataJSON()).toMatchObject({ position: '', longitude: '', latitude: '' })
  await expect(app.toast).toHaveText('提交成功')
  await expect.poll(app.address).toContain('nongyouCircleDetails')
  await expect(app.top.getByText('审核中')).toBeVisible()
  await expect(app.top.getByText('自家的面粉，石磨的')).toBeVisible()
  await server.command('hurry')
  expect(await post()).toMatchObject({ state: PostState.visible, images: newImages })
  await open(app, { id })
  await expect(textField(app)).toHaveValue('自家的面粉，石磨的')
  await expect(resubmit).toBeHidden()
})

test('a video post cannot be published without a video', async ({ app, server }) => {
  await app.setLogin('farmer')
  await open(app, { video: '/films/field.mp4' })
  await app.top.getByLabel('删除视频').click()
  await textField(app).fill('垄直不直，一目了然')
  await button(app, '发布').click()
  await expect(app.toast).toHaveText('请上传视频')
  const finishUploads = await app.holdRequests('**/sys/common/upload')
  await addFiles(app, '添加视频', 'films/drone.mp4')
  await expect(button(app, '上传中')).toBeVisible()
  finishUploads()
  await expect(app.top.getByLabel('播放视频')).toBeVisible()
  await button(app, '发布').click()
  await expect(app.toast).toHaveText('发布成功')
  // The new post is expected at the front of the records, with the uploaded film in videos and
  // nothing in images.
  expect((await server.records('posts'))[0]).toMatchObject({ images: '', videos: expect.stringMatching(/^\/mag\/\w+\.mp4$/) })
})

test('an unfinished post keeps its text and pictures for the next time, until it is published', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/nongyouCircle/nongyouCircle')
  const startPost = async (picture: string) => {
    await app.top.getByLabel('发布').click()
    await app.pickFiles(app.top.getByRole('button', { name: '相册(照片)' }), [`places/${picture}.svg`])
    await expect.poll(app.address).toContain('releaseNongyouCircle')
  }
  await startPost('orchard')
  await addFiles(app, '添加图片', 'places/well.svg')
  await expect(app.top.getByText('2/9')).toBeVisible()
  await textField(app).fill('苹果熟了，井也修好了')
  await app.back()
  await expect.poll(app.address).toBe('/pages/nongyouCircle/nongyouCircle')

  // The unfinished post holds 2 pictures and the new start brings one more, which makes 3/9; the
  // text returns as well.
  await startPost('field-corn')
  await expect(textField(app)).toHaveValue('苹果熟了，井也修好了')
  await expect(app.top.getByText('3/9')).toBeVisible()
  await button(app, '发布').click()
  await expect(app.toast).toHaveText('发布成功')
  await expect.poll(app.address).toBe('/pages/nongyouCircle/nongyouCircle')
  const [post] = (await server.records('posts')).filter(one => one.content === '苹果熟了，井也修好了')
  expect(post.images.split(',')).toHaveLength(3)

  // Publishing has used up the unfinished post, so a new start shows its one picture and no text.
  await startPost('orchard')
  await expect(app.top.getByText('1/9')).toBeVisible()
  await expect(textField(app)).toHaveValue('')
})
