import { beforeEach, expect, it } from 'vitest'
import { operations } from '../core/app'
import { phone } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'

beforeEach(resetDatabase)

const visitor = phone()
const list = (fields: object) => visitor('GET knowledge/technicalLibrary/list', { status: 'Y', ...fields })
const entry = (id: string) => visitor('GET knowledge/technicalLibrary/queryById', { id })

it('a category is paged, and a search without a page number returns the first page', async () => {
  const { classification } = db().library[0]!
  db().library[1]!.status = 'N'
  const shown = db().library.filter(one => one.classification === classification && one.status === 'Y')
  const pages = await Promise.all([1, 2, 3, 4].map(pageNo => list({ classification, name: '', pageNo, pageSize: 10 })))
  expect(pages.flatMap(page => page.records)).toEqual(shown)
  expect(pages.map(page => page.records.length)).toEqual([10, 10, shown.length - 20, 0])

  const found = await list({ classification, name: '卡脖旱', pageNo: '', pageSize: '' })
  expect(found.records).toMatchObject([{ title: '玉米大喇叭口期，水肥要跟上' }])
  expect((await list({ classification, name: '<li>', pageNo: '', pageSize: '' })).records).toEqual([])
})

it('every entry has existing pictures, and its shared link shows its title', async () => {
  for (const { id, title, picture } of db().library) {
    expect(await visitor('GET wxshare/WxShareController/querySharedPoster', { resourceType: 'knowledge', infoId: id })).toEqual({ Title: title, Picture: picture })
    for (const path of picture.split(',').filter(Boolean)) expect([path, (await operations.request(`/files${path}`)).status]).toEqual([path, 200])
  }
})

it('a crop variety can be opened as a library entry', async () => {
  const [variety] = db().varieties
  expect(await entry(variety!.id)).toMatchObject({
    id: variety!.id, title: variety!.approvedName, registrationNo: variety!.approvalId, picture: variety!.approvedImages,
    content: expect.stringContaining(variety!.characteristics),
  })
})
