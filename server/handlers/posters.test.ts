import { readFile } from 'node:fs/promises'
import { expect, test } from 'vitest'
import { operations } from '../core/app'
import { db } from '../core/database'
import { shareAs } from '../posters/shared'
import { isHidden } from '../rules/works'

const shared = async (resourceType: string, infoId: string) =>
  (await (await operations.request(`/wxshare/WxShareController/querySharedPoster?${new URLSearchParams({ resourceType, infoId })}`)).json()).result

test.each([
  ['AgrMachine', 'machines'], ['AgrMaterial', 'supplies'], ['zidi_work', 'works'], ['information', 'news'], ['knowledge', 'varieties'],
] as const)('records that are shared as %s have a title and a picture', async (kind, collection) => {
  for (const one of db()[collection]) {
    const { Title, Picture } = await shared(kind, one.id)
    if ('farmState' in one && isHidden(one)) {
      expect(Title).toBeUndefined()
      continue
    }
    expect(Title).toBeTruthy()
    expect((await operations.request(`/files${Picture.split(',')[0]}`)).status).toBe(200)
  }
})

test('a kind may have several collections, and an unknown id gives an empty record', async () => {
  shareAs('knowledge', () => [{ id: 'entry', title: '麦田浇水' }], one => ({ Title: one.title }))
  expect(await shared('knowledge', 'entry')).toEqual({ Title: '麦田浇水' })
  expect(await shared('knowledge', db().varieties[0]!.id)).toMatchObject({ Title: db().varieties[0]!.approvedName })
  expect([await shared('knowledge', 'gone'), await shared('constructor', '1')]).toEqual([{}, {}])
})

test.each([
  ['/machines/tractor.svg', 'machines/tractor'],
  ['/opt%2FupFiles%2F%E9%BB%98%E8%AE%A4%E5%9B%BE.png', 'default'],
  ['/../seed/users.ts', 'default'],
  ['/%2e%2e/%2e%2e/package.json', 'default'],
  ['https://elsewhere/a.svg', 'default'],
  [undefined, 'default'],
])('a poster with the picture %s shows the right file', async (mainImage, picture) => {
  const reply = await operations.request('/imageUnderstanding/imageUnderstanding/createPosterImage', { method: 'POST', body: JSON.stringify({ mainImage, title: '玉米' }) })
  const poster = await (await operations.request(`/files${(await reply.json()).result}`)).text()
  const [, embedded] = /href="data:image\/svg\+xml;base64,([^"]+)"/.exec(poster)!
  expect(embedded).toBe(await readFile(new URL(`../pictures/${picture}.svg`, import.meta.url), 'base64'))
})

test('a link that is too long for a QR code is refused', async () => {
  const body = JSON.stringify({ title: '玉米', openUrl: `https://a/${'玉'.repeat(1000)}` })
  const reply = await operations.request('/agricultural_material_information/agriculturalMaterialInformation/createPosterImage', { method: 'POST', body })
  expect(await reply.json()).toMatchObject({ success: false, message: '链接太长，不能生成二维码' })
})
