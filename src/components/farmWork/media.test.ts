// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { useMedia } from './media'

/**
 * Ends an upload by its file path. An entry exists only once `uploadRequest` was called for that
 * file.
 */
const end: Record<string, () => void> = {}
vi.mock('@/utils/request', () => ({
  uploadRequest: (file: string) => new Promise<string>(resolve => (end[file] = () => resolve(`/${file}`))),
}))

test('a tile that comes during the upload goes along, one that leaves does not', async () => {
  const { mediaList, upload, uploading } = useMedia('mag')
  const tile = (tempPath: string) => ({ type: 'image' as const, tempPath, uploadUrl: '' })
  mediaList.value = [tile('a'), tile('b')]
  const paths = upload()
  mediaList.value = [mediaList.value[1]!, tile('c')]
  end.a!()
  end.b!()
  // `end.c` is missing until the second round starts, after a and b have both settled, so the call
  // is retried.
  await vi.waitFor(() => end.c!())
  expect(await paths).toBe('/b,/c')
  expect(uploading.value).toBe(false)
})
