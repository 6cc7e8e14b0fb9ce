/*
 * Checks that deleting rows stays tied to the row the user tapped, although answers come late or
 * new records arrive. The first tests hold the requests and ask about further rows meanwhile; the
 * last one adds posts behind the operator's back and then taps the same spot on the screen again.
 */
import { type App, expect, test } from './journey'

const deleteButtons = ({ top }: App) => top.locator('.page-scroller').getByRole('button', { name: '删除', exact: true })

test.describe('on a slow line, a second row can be deleted before the first is gone', () => {
  for (const { what, who, address, operation, yes } of [
    { what: 'plots', who: 'farmer', address: '/pages/identifyOrder/plotManagement/plotManagement', operation: 'parcelInformation', yes: '确认' },
    { what: 'products', who: 'shopkeeper', address: '/pages/agriculturalMaterialManagement/agriculturalMaterialManagement', operation: 'agriculturalMaterialInformation', yes: '确定' },
    { what: 'posts', who: 'operator', address: '/pages/nongyouCircle/nongyouCircleManage', operation: 'nongyouCircle', yes: '确定' },
  ] as const) test(what, async ({ app }) => {
    await app.setLogin(who)
    await app.start(address)
    await expect(deleteButtons(app).nth(1)).toBeVisible()
    const deletions = app.requests(`/${operation}/delete`)
    const release = await app.holdRequests(`**/${operation}/delete*`)
    for (const index of [0, 1]) {
      await deleteButtons(app).nth(index).click()
      await app.tap(yes)
      // The request has left but has no answer, so the question is still open and is closed by
      // hand before the next row.
      await expect.poll(() => deletions.length).toBe(index + 1)
      await app.tap('取消')
    }
    // The row may be named in the address or in the body, so both are compared. Two different
    // values show that the second tap did not delete the first row again.
    expect(new Set(deletions.map(one => one.url() + one.postData())).size).toBe(2)
    // The answers leave a third question open
    await deleteButtons(app).nth(2).click()
    release()
    for (const one of deletions) expect(await (await one.response())!.json()).toMatchObject({ success: true })
    await expect(app.toast).toBeVisible()
    // Waits until the message has come and gone, so the question is checked after the answers have
    // taken effect.
    await expect(app.toast).toBeHidden()
    await expect(app.top.getByRole('button', { name: yes, exact: true })).toBeVisible()
  })
})

test('posts that come while an operator deletes one leave the others under the finger, and the question names its post', async ({ app, page, server }) => {
  await app.setLogin('operator')
  await app.start('/pages/nongyouCircle/nongyouCircleManage')
  const texts = app.top.locator('.record-card .content')
  await expect(texts.nth(1)).toBeVisible()
  const [deleted, next] = await texts.allTextContents()
  // The place of the button is noted before the list changes, to tap the same spot later.
  const { x, y } = (await deleteButtons(app).first().boundingBox())!
  for (const content of ['刚收的大蒜', '自家的核桃', '新编的柳条筐']) await server.requestAs('neighbour', 'system/nongyouCircle/add', { content })

  const question = app.top.getByRole('dialog')
  await deleteButtons(app).first().click()
  await expect(question).toContainText(`是否确认删除?${deleted}`)
  await app.tap('确定')
  await expect(texts.first()).toHaveText('新编的柳条筐')
  await expect(question).toHaveCount(0)
  // Three new posts now stand above, but the list must have moved so that this spot holds the
  // button of the post after the deleted one.
  await page.mouse.click(x + 5, y + 5)
  await expect(question).toContainText(`是否确认删除?${next}`)
})
