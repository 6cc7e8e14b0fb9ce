import { expect, test } from 'vitest'
import type { StoredFile } from '../seed/files'
import { makeRoom } from './files'

test('when the room is full, whoever fills most of it loses their oldest files, and nobody else any', () => {
  const file = (size: number, from?: string): StoredFile => ({ type: 'video/mp4', content: new Blob(['x'.repeat(size)]), from })
  const files = new Map([['/village', file(90)], ['/old', file(40, 'greedy')], ['/mine', file(30, 'farmer')], ['/newer', file(20, 'greedy')], ['/newest', file(20, 'greedy')]])
  makeRoom(files, 80)
  expect([...files.keys()]).toEqual(['/village', '/mine', '/newer', '/newest'])
})
