import { people } from '../server/seed/users'
import { WorkState } from '../src/domain/farmWork'
import { expect, test } from './journey'

const villageCommittee = { longitude: 115.502182, latitude: 35.230522 }

test('an operator posts a farm work in plain words, once, and again after a refusal', async ({ app, page, village }) => {
  const works = async () => (await village.records('works')).filter(one => one.createBy === people.operator.id)
  const before = (await works()).length
  await app.signIn('operator')
  await app.start('/pages/farmingBusy/addFarm/addFarm')
  const publish = app.top.getByRole('button', { name: '立即发布' })
  const text = '我需要3人种蒜，每天300元，包午饭，当天结算工资'
  await app.top.getByRole('textbox').fill(text)
  await expect(publish).toBeDisabled()

  await app.next('position', 'denied')
  await app.tap('获取地理位置')
  await expect(app.toast).toHaveText('获取位置信息失败')
  for (let times = 0; times < 2; times++) await app.next('position', villageCommittee)
  await app.tap('获取地理位置')
  await app.tap('青禾村卫生室')
  await expect(app.top.getByText('青禾村卫生室')).toBeVisible()

  await page.route(/addVoiceReleaseFarmWork/, route => route.fulfill({ json: { success: false, message: '内容含有敏感词' } }), { times: 1 })
  await publish.click()
  await expect(app.toast).toHaveText('内容含有敏感词')
  await publish.dblclick()
  await expect(app.toast).toHaveText('发布成功')
  await expect.poll(app.address).toBe('/pages/farmingBusy/farmingBusy')
  const [work, ...others] = await works()
  expect(others).toHaveLength(before)
  expect(work).toMatchObject({
    workDetails: text, farmState: WorkState.published,
    chineseAddress: expect.stringMatching(/^山东省菏泽市.*青禾村卫生室$/), mapLongitude: 115.50087, mapLatitude: 35.23235,
  })

  await app.back()
  await expect(app.top.getByRole('textbox')).toHaveValue(text)
  await expect(app.top.getByText('青禾村卫生室')).toBeVisible()
})
