// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { useMedia } from './attachedMedia'

const finishUpload: Record<string, () => void> = {}
vi.mock('@/utils/request', () => ({
  uploadRequest: (file: string) => new Promise<string>(resolve => (finishUpload[file] = () => resolve(`/${file}`))),
}))

test('a file added during the upload is uploaded too, and a removed one is left out', async () => {
  const { mediaList, upload, uploading } = useMedia('mag')
  const file = (tempPath: string) => ({ type: 'image' as const, tempPath, uploadUrl: '' })
  mediaList.value = [file('a'), file('b')]
  const paths = upload()
  mediaList.value = [mediaList.value[1]!, file('c')]
  finishUpload.a!()
  finishUpload.b!()
  await vi.waitFor(() => finishUpload.c!())
  expect(await paths).toBe('/b,/c')
  expect(uploading.value).toBe(false)
})
