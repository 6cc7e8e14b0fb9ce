import { chineseKeyboard, expect, test } from './journey'

const villageCentre = { longitude: 115.502182, latitude: 35.230522 }

test('choosing another city shows its weather, and the home page then shows that city', async ({ app }) => {
  await app.start('/pages/weather/index')
  await app.top.locator('.boxes').getByText('济南市').click()
  await expect(app.top.getByLabel('回到首页')).toHaveText('济南市')
  await expect(app.top.getByText('空气质量：105')).toBeVisible()
  // The previous city is now offered as a recent one
  await expect(app.top.getByText('菏泽市', { exact: true }).first()).toBeVisible()
  await app.top.getByPlaceholder('请输入地理位置查询').fill('厦门')
  await app.tap('厦门市')
  await expect(app.top.getByLabel('回到首页')).toHaveText('厦门市')
  expect(await app.stored('Recently')).toBe('济南市')
  await app.setOutcome('position', 'denied')
  await app.top.getByLabel('回到首页').click()
  await expect(app.top.getByText('厦门市')).toBeVisible()
})

test('a user who first denies the position and allows it later finds it on the home page and in the farm work form', async ({ app, page }) => {
  const jinan = { longitude: 117.02, latitude: 36.66 }
  await app.setOutcome('position', 'denied')
  await app.start('/pages/index/index')
  await expect(app.top.getByText('菏泽市', { exact: true })).toBeVisible()
  await app.tap('农忙互助')
  await app.tap('找农活')
  await app.tap('附近')
  await app.setOutcome('position', jinan)
  await app.top.getByRole('button', { name: '开启' }).click()
  await app.dialog.getByText('确定', { exact: true }).click()
  await app.back()
  await expect(app.top.getByText('济南市')).toBeVisible()

  await page.evaluate(() => (location.hash = '#/pages/farmWork/farmWork'))
  await app.setOutcome('position', 'denied')
  await app.tap('定位获取')
  await expect(app.toast).toHaveText('获取位置失败，请检查权限设置')
  await app.setOutcome('position', jinan)
  await app.tap('定位获取')
  await expect(app.top.getByLabel('地址')).toHaveValue(/^市中区/)
})

test('the city picker finds a city by its initials and keeps it in the history', async ({ app, server, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/weather/index')
  await page.evaluate(() => (location.hash = '#/pages/choseCity/choseCity'))
  await app.top.getByPlaceholder('请输入城市').fill('hz')
  await app.tap('石河子')
  await expect.poll(async () => (await server.records('cityPicks'))[0]?.name).toBe('石河子')
  await expect.poll(app.address).not.toContain('choseCity')

  await page.evaluate(() => (location.hash = '#/pages/choseCity/choseCity'))
  await expect(app.top.getByText('历史记录')).toBeVisible()
  for (const [letter, size] of [['Z', '100%'], ['N', '130%']] as const) {
    await page.evaluate(percent => document.documentElement.style.setProperty('-webkit-text-size-adjust', percent, 'important'), size)
    await app.top.locator('nav').getByText(letter, { exact: true }).tap()
    await expect(app.toast).toHaveText(letter)
    await expect(app.top.locator(`[data-letter=${letter}] h3`)).toBeInViewport()
  }
})

test('the address map shows nearby places, can be dragged, and searches for places in the chosen city', async ({ app, page }) => {
  await app.setOutcome('position', villageCentre)
  await app.start('/pages/positioningAddress/positioningAddress')
  await expect(app.top.locator('.leaflet-tile-loaded').first()).toBeVisible()
  await expect(app.top.getByAltText('青垄禾旗舰店')).toBeVisible()

  await app.top.getByText('菏泽市', { exact: true }).click()
  await app.top.getByPlaceholder('请输入城市').fill('济南')
  await app.tap('济南')
  // A dragged map loads other tiles
  const tiles = () => app.top.locator('.leaflet-tile-loaded').evaluateAll(all => all.map(one => (one as HTMLImageElement).src).sort().join())
  const before = await tiles()
  const box = (await app.top.locator('.map-view').boundingBox())!
  await page.mouse.move(box.x + 300, box.y + 120)
  await page.mouse.down()
  await page.mouse.move(box.x + 20, box.y + 40, { steps: 8 })
  await page.mouse.up()
  await expect.poll(tiles).not.toBe(before)

  await app.top.getByPlaceholder('请输入你的位置').fill('医院')
  await expect(app.top.getByText('济南市人民医院')).toBeVisible()
})

test('with a Chinese keyboard a city is found by initials, and the tapped one is chosen', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  const keyboard = await chineseKeyboard(page)
  await app.start('/pages/choseCity/choseCity')
  await app.top.getByPlaceholder('请输入城市').fill('hzzz')
  await expect(app.top.getByText('没有找到匹配数据~')).toBeVisible()
  // Keyboards show the initials with or without a space. "beijing" begins like initials, but is none: then all cities stay
  for (const [letters, city, neighbour] of [['hz', '石河子', '北京'], ['h z', '菏泽', '北京'], ['beijing', '阿坝', '阿克苏']] as const) {
    await app.start('/pages/weather/index')
    await app.relaunch('/pages/choseCity/choseCity')
    const field = app.top.getByPlaceholder('请输入城市')
    await field.focus()
    await keyboard.compose(letters)
    await expect(app.top.getByText(neighbour, { exact: true })).toBeVisible({ visible: letters === 'beijing' })
    await expect(field).toHaveValue(letters)
    await app.top.getByText(city, { exact: true }).last().tap()
    await expect.poll(async () => (await server.records('cityPicks')).some(one => one.name === city)).toBe(true)
  }
})

test('the city choice can be cancelled on a phone that lies on its side', async ({ app, page }) => {
  await page.setViewportSize({ width: 812, height: 375 })
  await app.start('/pages/mine/map/map')
  await app.top.getByRole('button', { name: '菏泽' }).click()
  await app.top.getByRole('button', { name: '取消' }).click()
  await expect.poll(app.address).toBe('/pages/mine/map/map')
})

test('a nearby place can be tapped while the letters of a search are no words yet', async ({ app, page }) => {
  await app.start('/pages/secondaryPage/nearbyAddress/nearbyAddress?longitude=115.502182&latitude=35.230522')
  const place = app.top.getByText('青禾小学')
  await expect(place).toBeVisible()
  await app.top.getByPlaceholder('请输入你的位置').focus()
  await (await chineseKeyboard(page)).compose('xiaoxue')
  await place.tap()
  await expect.poll(app.address).toContain('poiName=青禾小学')
})
