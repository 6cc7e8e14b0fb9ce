import { expect, test } from 'vitest'
import { operations } from '../core/app'
import { phone } from '../core/testPhone'

test('the splash picture exists', async () => {
  const { picture, pathType } = await phone()('GET sys/loadPageTable/queryByDate')
  expect(pathType).toBe('in')
  expect((await operations.request(`/files${picture}`)).status).toBe(200)
})
