/*
 * Checks that the pictures named in the answers for the start of the app can really be fetched.
 */
import { expect, test } from 'vitest'
import { operations } from '../core/app'
import { phone } from '../core/testPhone'

test('the splash picture exists', async () => {
  const { picture, pathType } = await phone()('GET sys/loadPageTable/queryByDate')
  expect(pathType).toBe('in')
  expect((await operations.request(`/files${picture}`)).status).toBe(200)
})

test('the icons on the home page differ in shape, not only in colour', async () => {
  const tiles = await phone()('GET system/appFunctionalModule/getListByState')
  // Six-digit colours are cut out of the SVG text, so icons that differ only in colour become
  // equal and make the set smaller than the list.
  const shapes = await Promise.all(tiles.map(async ({ image }: { image: string }) =>
    (await (await operations.request(`/files${image}`)).text()).replace(/#\w{6}/g, '')))
  expect(shapes).toHaveLength(new Set(shapes).size)
  for (const shape of shapes) expect(shape).toContain('<svg')
})
