import { expect, test } from 'vitest'
import type { StoredFile } from '../seed/files'
import { limitUploads } from './files'

test('when uploads take up too much memory, the user with the most loses the oldest files, and nobody else loses any', () => {
  const file = (size: number, from?: string): StoredFile => ({ type: 'video/mp4', content: new Blob(['x'.repeat(size)]), from })
  const files = new Map([['/village', file(90)], ['/old', file(40, 'greedy')], ['/mine', file(30, 'farmer')], ['/newer', file(20, 'greedy')], ['/newest', file(20, 'greedy')]])
  limitUploads(files, 80)
  expect([...files.keys()]).toEqual(['/village', '/mine', '/newer', '/newest'])
})
