/*
 * Sends category requests straight to `operations` and compares the answers of the merchant and
 * the sys requests, which have to agree on the same tree. Names and codes are expected as seeded,
 * while most ids are taken from an earlier answer, so a test opens one level after the other like
 * somebody tapping through the categories.
 */
import { expect, test } from 'vitest'
import { operations } from '../core/app'
import { db } from '../core/database'

const ask = async (path: string, data: Record<string, string>) =>
  (await (await operations.request(`/${path}?${new URLSearchParams(data)}`)).json()).result

const titles = (nodes: { title: string }[]) => nodes.map(node => node.title)

test('categories are loaded level by level, and a name can be looked up by its id', async () => {
  const kinds = await ask('sys/category/loadTreeData', { pcode: 'C06', pid: '', condition: '' })
  expect(titles(kinds)).toEqual(['农机', '无人机', '农具与运输'])

  const machines = await ask('merchant/category/loadTreeData', { pcode: 'C06', pid: kinds[0].key })
  // The same level is reached in two ways: above by the id of its parent, here by the parent's
  // code.
  expect(machines).toEqual(await ask('sys/category/loadTreeData', { pcode: 'C06A04', async: 'true' }))
  expect(titles(machines)).toContain('拖拉机')

  expect(await ask('sys/category/loadOne', { field: 'id', val: machines[1].key })).toMatchObject({ name: machines[1].title })
  // Asks for the second machine before the first, so the names have to follow the order of the
  // request and not the stored order.
  const names = await ask('sys/category/loadDictItem', { ids: `${machines[1].key},${machines[0].key}` })
  expect(names).toEqual([machines[1].title, machines[0].title])
})

test('merchants can choose from supplies and farm produce', async () => {
  const [supplies, produce] = await ask('merchant/category/loadTreeData', { pcode: 'C07' })
  expect(titles(await ask('sys/category/loadTreeRoot', { pcode: 'C07A07', async: 'true' })))
    .toEqual(titles(await ask('merchant/category/loadTreeData', { pcode: 'C07', pid: supplies.key })))
  expect(titles(await ask('sys/category/loadTreeRoot', { pcode: 'C07A06', async: 'true' })))
    .toEqual(titles(await ask('merchant/category/loadTreeData', { pcode: 'C07', pid: produce.key })))
  expect(produce.key).toBe('1888041633858715650')
})

test('an unknown category has no children', async () => {
  expect(await ask('sys/category/loadTreeData', { pcode: 'C99' })).toEqual([])
  expect(await ask('sys/category/loadTreeChildren', { pid: '7' })).toEqual([])
})

test('every category has a unique id and an existing picture', async () => {
  // A set drops duplicates, so both sizes agree only if no id occurs twice.
  expect(new Set(db().categories.map(one => one.id)).size).toBe(db().categories.length)
  // Categories without a picture are skipped, and a picture that several categories share is
  // requested once.
  for (const picture of new Set(db().categories.map(one => one.picture).filter(Boolean))) {
    expect((await operations.request(`/files${picture}`)).status, picture).toBe(200)
  }
})
