// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, ref, type App } from 'vue'
import { config } from '@/config'
import type { pickFiles } from '@/device/media'
import { Failed } from '@/kit/outcome'
import { toast } from '@/kit/toast'
import picturePicker from './picturePicker.vue'

const phone = vi.hoisted(() => ({ pickFiles: vi.fn<typeof pickFiles>(), requestPermission: vi.fn(async () => 'granted') }))
vi.mock('@/device/media', () => phone)
vi.mock('@/device/permission', () => phone)
/** the user's answer to the question whether to upload failed files again */
const triesAgain = vi.hoisted(() => vi.fn(async () => false))
vi.mock('@/kit/dialog', () => ({ showModal: triesAgain }))

const pictures = ref<string[]>([])
const busy = ref<boolean>()
/** Ends the upload of a file: with its stored path, with an empty text, or with an error. */
const end: Record<string, (path: string | Error) => void> = {}
const upload = (file: string) => new Promise<string>((resolve, reject) => {
  end[file] = path => (path instanceof Error ? reject(path) : resolve(path))
})
const settled = () => new Promise(resolve => setTimeout(resolve))
const paths = () => pictures.value.map(address => address.replace(config.baseURL1, ''))
const button = (label: string) => document.querySelector<HTMLElement>(`[aria-label=${label}]`)
const coming = () => document.querySelectorAll('[aria-label=图片上传中]').length

async function pick(...files: string[]) {
  phone.pickFiles.mockResolvedValueOnce(files.map(tempFilePath => ({ tempFilePath, size: 1, fileType: 'image' })))
  button('添加图片')!.click()
  await settled()
}

let app: App
function place(props: object = {}) {
  app = createApp(() => h(picturePicker, {
    'modelValue': pictures.value, 'onUpdate:modelValue': (list: string[]) => (pictures.value = list),
    'onUpdate:busy': (arriving?: boolean) => (busy.value = arriving), upload, 'max': 5, ...props,
  }))
  app.mount('#app')
}
beforeEach(() => {
  document.body.innerHTML = '<div id="app"></div>'
  pictures.value = []
})
afterEach(() => app.unmount())

test('files that were picked together are added together and in order, without failed ones', async () => {
  place()
  await pick('a', 'b', 'c')
  expect([coming(), busy.value]).toEqual([3, true])
  end.c!('/c')
  end.b!('')
  await settled()
  expect(paths()).toEqual([])
  end.a!('/a')
  await settled()
  expect(paths()).toEqual(['/a', '/c'])
  expect([coming(), busy.value]).toEqual([0, false])
  expect(toast.value?.text).toBe('上传失败')
})

test('a picture whose upload has failed can be uploaded again', async () => {
  place()
  triesAgain.mockResolvedValueOnce(true)
  await pick('a', 'b')
  end.a!(new Failed())
  end.b!('/b')
  await settled()
  expect([coming(), busy.value]).toEqual([2, true])
  end.a!('/a')
  await settled()
  expect(paths()).toEqual(['/a', '/b'])
})

test("uploads that end at the same time don't overwrite each other, and removed pictures stay removed", async () => {
  pictures.value = ['/old']
  place()
  await pick('a')
  await pick('b')
  button('删除图片')!.click()
  end.b!('/b')
  end.a!('/a')
  await settled()
  expect(paths().sort()).toEqual(['/a', '/b'])
})

test('pictures that are being uploaded count towards the maximum', async () => {
  place({ max: 2 })
  await pick('a', 'b')
  expect(button('添加图片')).toBeNull()
  end.a!(new Error('refused'))
  end.b!('/b')
  await settled()
  await nextTick()
  expect(button('添加图片')).not.toBeNull()
})

test('shows a toast if the user has refused access to the album for good', async () => {
  place()
  phone.requestPermission.mockResolvedValueOnce('forever')
  phone.pickFiles.mockClear()
  button('添加图片')!.click()
  await settled()
  expect([phone.pickFiles.mock.calls, toast.value?.text]).toEqual([[], '请开启相册权限'])
})

test.each([
  ['album', {}, { count: 5, camera: false }],
  ['album', { oneByOne: true }, { count: 1, camera: false }],
  ['camera', { camera: 'only' }, { count: 5, camera: true }],
])('opens the %s with the options %o', async (permission, props, asked) => {
  place(props)
  await pick()
  expect(phone.requestPermission).toHaveBeenLastCalledWith(permission)
  expect(phone.pickFiles).toHaveBeenLastCalledWith({ kind: 'image', ...asked })
})
