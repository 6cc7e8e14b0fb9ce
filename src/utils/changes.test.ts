// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { Failed, Refused } from '@/kit/outcome'
import { changeSaver, withChanges } from './changes'

const seed = { id: '1', specificationUnitPrice: 118, currentInventory: 20 }
const feed = { id: '2', specificationUnitPrice: 60, currentInventory: 5 }

test.each<[string, object, object, object, object]>([
  [
    'a field that only others have changed',
    { name: '玉米种', price: 118 }, { name: '早玉米种', price: '118' }, { name: '玉米种', price: 77.7 }, { name: '早玉米种', price: 77.7 },
  ],
  ['a field that both have changed', { price: '118' }, { price: '100' }, { price: 77.7 }, { price: '100' }],
  ['a field that the user has emptied', { remark: '急用' }, { remark: '' }, { remark: '急用' }, { remark: '' }],
  ['a field that has no value', { sex: undefined, birthday: '' }, { sex: '', birthday: '' }, { sex: 1 }, { sex: 1, birthday: undefined }],
  ['pictures that both have changed', { images: '/a,/b' }, { images: '/b,/mine' }, { images: '/a,/new' }, { images: '/b,/mine' }],
  [
    'a street in the region that the user has read, for the receiver that others have changed',
    { cargoReceiver: '王建国', contactInformation: '13800000001', area: '山东省-菏泽市-牡丹区', detailedAddress: '青禾村' },
    { cargoReceiver: '王建国', contactInformation: '13800000001', area: '山东省-菏泽市-牡丹区', detailedAddress: '青禾村5号' },
    { cargoReceiver: '李梅', contactInformation: '13800000008', area: '北京市-北京市-朝阳区', detailedAddress: '建国路1号' },
    { cargoReceiver: '李梅', contactInformation: '13800000008', area: '山东省-菏泽市-牡丹区', detailedAddress: '青禾村5号' },
  ],
  [
    'the records of a list',
    { list: [seed, feed, { id: '3' }] },
    { list: [{ ...seed, specificationUnitPrice: 100 }, feed, { id: '3' }, { formName: '新' }] },
    { list: [{ ...seed, currentInventory: 17, inventoryStatus: '' }, { ...feed, currentInventory: 4 }, { id: '4' }] },
    { list: [{ ...seed, specificationUnitPrice: 100, currentInventory: 17, inventoryStatus: '' }, { ...feed, currentInventory: 4 }, { formName: '新' }, { id: '4' }] },
  ],
])('what a form sends: %s', (_, loaded, entered, now, sent) => {
  expect(withChanges(loaded, entered, now)).toEqual(sent)
})

/** A form for a machine whose price was 118 yuan when it was loaded, and the server that stores it. */
function openForm() {
  const form = { price: '118', name: '拖拉机' }
  const server = { price: '118', name: '拖拉机' }
  const saveChanges = changeSaver(() => ({ ...form }))
  const store = vi.fn(async (sent: typeof form) => void Object.assign(server, sent))
  return { form, server, store, save: () => saveChanges(async () => ({ ...server }), store), saveChanges }
}

test('changing a field back is a change, if the answer to an earlier attempt was lost', async () => {
  const { form, server, store, save } = openForm()
  form.price = '100'
  store.mockImplementationOnce(async sent => {
    Object.assign(server, sent)
    throw new Failed()
  })
  await expect(save()).rejects.toThrow(Failed)
  form.price = '118'
  await save()
  expect(server.price).toBe('118')
})

test('after a form was saved, it doesn\'t save the same change again', async () => {
  const { form, server, save } = openForm()
  form.price = '100'
  await save()
  server.price = '77.7'
  form.name = '大拖拉机'
  await save()
  expect(server).toEqual({ price: '77.7', name: '大拖拉机' })
})

test('a save sends what was in the form at the tap, although it holds another record when the answers arrive', async () => {
  const { form, server, store, save, saveChanges } = openForm()
  form.price = '100'
  const saved = save()
  Object.assign(form, { price: '60', name: '收割机' })
  saveChanges.noteLoaded()
  form.price = '88'
  await saved
  expect(server).toEqual({ price: '100', name: '拖拉机' })

  const harvester = { price: '60', name: '大收割机' }
  await saveChanges(async () => harvester, store)
  expect(store).toHaveBeenLastCalledWith({ price: '88', name: '大收割机' })
})

test.each<[string, () => Promise<object | undefined>, typeof Failed | typeof Refused]>([
  ['can\'t be read without a network', () => Promise.reject(new Failed()), Failed],
  ['is gone', async () => undefined, Refused],
  ['is gone, so that the answer is empty', async () => ({ success: true, message: '', code: 200 }), Refused],
])('nothing is sent if the record %s', async (_, read, error) => {
  const { store, saveChanges } = openForm()
  await expect(saveChanges(read, store)).rejects.toThrow(error)
  expect(store).not.toHaveBeenCalled()
})
