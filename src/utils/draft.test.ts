// @vitest-environment happy-dom
import { beforeEach, describe, expect, test } from 'vitest'
import { createApp, h, nextTick, ref, shallowRef, type App } from 'vue'
import { openPages, reLaunch } from '@/kit'
import { overlays } from '@/kit/overlay'
import { providePage } from '@/kit/page'
import { drafts, forgetUserDrafts } from '@/store/drafts'
import { updateMe } from '@/store/me'
import { useFormDraft } from './draft'

let page: App | undefined

/** Opens a new page with a form and closes the previous one. */
async function open(place: string, record?: Parameters<typeof useFormDraft>[2], fields?: Parameters<typeof useFormDraft>[1]) {
  page?.unmount()
  reLaunch('/pages/mine/mine')
  await nextTick()
  const form = { name: ref(''), price: ref(''), pictures: ref<string[]>([]) }
  let arrived!: ReturnType<typeof useFormDraft>
  page = createApp({
    setup() {
      providePage(openPages.value[0]!)
      const part = { setup: () => (arrived = useFormDraft(place, fields ?? form, record), () => null) }
      return () => h(part)
    },
  })
  page.mount(document.createElement('div'))
  return { form, arrived }
}
const values = ({ form }: Awaited<ReturnType<typeof open>>) => Object.values(form).map(field => field.value)
const touch = () => Object.assign(openPages.value[0]!, { touched: true })

/** Answers the question of a form whose last edit was not saved. Returns false if it asks nothing. */
async function answer(how: '接着改' | '不要了' | 'back press') {
  await nextTick()
  const [question] = overlays.value
  if (!question) return false
  const choice = how === '接着改' ? 0 : undefined
  if (how !== 'back press') (question.props as { onDone: (choice?: number) => void }).onDone(choice)
  question.done(choice)
  await nextTick()
  return true
}

beforeEach(async () => {
  // The app doesn't start with a form
  reLaunch('/pages/mine/mine')
  await nextTick()
  drafts.clear()
  updateMe({ id: '1' })
})

test('input is kept until the form is sent, and not shown to other users', async () => {
  const first = await open('machine')
  touch()
  first.form.name.value = '拖拉机'
  first.form.pictures.value.push('/a.jpg')
  await nextTick()

  updateMe({ id: '2' })
  // The previous page has not been removed yet
  first.form.price.value = '60'
  await nextTick()
  expect(values(await open('machine'))).toEqual(['', '', []])

  updateMe({ id: '1' })
  const second = await open('machine')
  expect(values(second)).toEqual(['拖拉机', '', ['/a.jpg']])
  expect(values(await open('another machine'))).toEqual(['', '', []])

  second.arrived()
  expect(values(await open('machine'))).toEqual(['', '', []])
})

test('what a user has written stays theirs if the login expires meanwhile, and what a visitor has written goes to the next user', async () => {
  const first = await open('machine')
  touch()
  first.form.name.value = '拖拉机'
  await nextTick()
  updateMe({ id: '' })
  // The page is still open, after the user has left the login page
  first.form.price.value = '60'
  await nextTick()

  const ofVisitor = await open('machine')
  expect(values(ofVisitor)).toEqual(['', '', []])
  touch()
  ofVisitor.form.name.value = '播种机'
  await nextTick()
  expect([...drafts.keys()]).toEqual(['1 machine', ' machine'])
  forgetUserDrafts()
  updateMe({ id: '2' })
  expect(values(await open('machine'))).toEqual(['播种机', '', []])
  expect([...drafts.keys()]).toEqual(['2 machine'])
})

test.each([
  ['a field that is gone', { colour: { value: '红', replaces: [] }, name: { value: '拖拉机', replaces: [] } }, '拖拉机'],
  ['a text that is a list now', { pictures: { value: '/a.jpg', replaces: [] }, name: { value: '拖拉机', replaces: [] } }, '拖拉机'],
  ['a list that is a text now', { name: { value: ['拖拉机'], replaces: [] } }, ''],
  ['bare values', { name: '拖拉机', price: null }, ''],
  ['no fields', null, ''],
])('a form opens although another version of the app has left a draft with %s', async (_, draft, name) => {
  drafts.set('1 machine', JSON.stringify(draft))
  expect(values(await open('machine'))).toEqual([name, '', []])
  drafts.set('1 machine', '拖拉机')
  expect(values(await open('machine'))).toEqual(['', '', []])
})

test('a form that was sent empties the one that was opened meanwhile, if it still has the same content', async () => {
  const machine = { name: ref('1号机'), pictures: ref<{ url: string }[]>([]) }
  const first = await open('machine', undefined, machine)
  touch()
  machine.name.value = '拖拉机'
  machine.pictures.value.push({ url: '' })
  await nextTick()

  const opened = { name: ref('2号机'), pictures: ref([]) }
  await open('machine', undefined, opened)
  touch()
  expect(opened.name.value).toBe('拖拉机')
  // The first form still uploads its picture after it has closed
  machine.pictures.value[0]!.url = '/a.jpg'
  first.arrived()
  await nextTick()
  expect([opened.name.value, opened.pictures.value]).toEqual(['2号机', []])
  expect(drafts.size).toBe(0)

  opened.name.value = '收割机'
  await nextTick()
  const third = await open('machine')
  touch()
  third.form.price.value = '60'
  await nextTick()
  first.arrived()
  expect(values(third)).toEqual(['收割机', '60', []])
  expect(values(await open('machine'))).toEqual(['收割机', '60', []])
})

test('after a change of the phone number, forms contain the new one', async () => {
  updateMe({ phone: '13800000001' })
  const first = await open('farm work')
  touch()
  first.form.name.value = '13800000001'
  first.form.price.value = '电话13800000001'
  await nextTick()
  updateMe({ phone: '13900000009' })
  await nextTick()
  expect(values(await open('farm work'))).toEqual(['13900000009', '电话13800000001', []])
})

describe('for a stored record', () => {
  /** Opens the form for a machine whose stored name and price are these. */
  async function edit(...stored: [name: string, price: string]) {
    const record = shallowRef<object>()
    const opened = await open('machine 7', record)
    touch()
    const { name, price } = opened.form
    ;[name.value, price.value] = stored
    record.value = { id: '7' }
    await nextTick()
    return opened
  }
  /** What the form shows if the user wants to go on with the last edit. */
  async function goOn(...stored: Parameters<typeof edit>) {
    const opened = await edit(...stored)
    expect(values(opened)).toEqual([...stored, []])
    expect(await answer('接着改')).toBe(true)
    return values(opened)
  }

  test('changed fields are kept, and give way to what was saved since', async () => {
    const { form } = await edit('拖拉机', '60')
    form.name.value = '东方红拖拉机'
    form.price.value = '70'
    await nextTick()
    expect(await goOn('拖拉机', '60')).toEqual(['东方红拖拉机', '70', []])
    expect(await goOn('拖拉机', '80')).toEqual(['东方红拖拉机', '80', []])
    expect(await goOn('拖拉机', '60')).toEqual(['东方红拖拉机', '60', []])
    // The answer to a request that saved it was lost
    expect(values(await edit('东方红拖拉机', '60'))).toEqual(['东方红拖拉机', '60', []])
    expect(await answer('接着改')).toBe(false)
    expect(drafts.size).toBe(0)
  })

  test('an edit that was given up is neither saved with the next one nor lost, until the user decides', async () => {
    const { form } = await edit('拖拉机', '27')
    form.price.value = '6'
    await nextTick()

    const second = await edit('拖拉机', '27')
    expect(await answer('back press')).toBe(true)
    second.form.name.value = '东方红拖拉机'
    await nextTick()
    expect(values(second)).toEqual(['东方红拖拉机', '27', []])
    second.arrived()

    expect(await goOn('东方红拖拉机', '27')).toEqual(['东方红拖拉机', '6', []])
    const third = await edit('东方红拖拉机', '27')
    expect(await answer('不要了')).toBe(true)
    expect(values(third)).toEqual(['东方红拖拉机', '27', []])
    await edit('东方红拖拉机', '27')
    expect(await answer('接着改')).toBe(false)
  })

  test('what was typed into a new form is offered for the record that has arisen from it', async () => {
    const { form } = await open('machine 7', shallowRef({}))
    touch()
    form.name.value = '拖拉机'
    form.price.value = '60'
    await nextTick()
    expect(values(await open('machine 7', shallowRef({})))).toEqual(['拖拉机', '60', []])
    expect(await goOn('拖拉机', '50')).toEqual(['拖拉机', '60', []])
  })

  test('fields that belong together are kept and replaced together', async () => {
    const record = shallowRef({ id: '7' })
    /** The form for an address that is stored like this. */
    async function editAddress(area: string, detailedAddress: string) {
      const form = { area: ref(area), detailedAddress: ref(detailedAddress) }
      await open('address 7', record, form)
      touch()
      return form
    }
    const form = await editAddress('菏泽市', '青禾村')
    form.detailedAddress.value = '青禾村5号'
    await nextTick()
    const valuesOf = (fields: Awaited<ReturnType<typeof editAddress>>) => [fields.area.value, fields.detailedAddress.value]
    const same = await editAddress('菏泽市', '青禾村')
    await answer('接着改')
    expect(valuesOf(same)).toEqual(['菏泽市', '青禾村5号'])
    expect(valuesOf(await editAddress('北京市', '青禾村'))).toEqual(['北京市', '青禾村'])
    expect(await answer('接着改')).toBe(false)
  })

  test('input outlives a save of the same form, if the user goes on', async () => {
    const { form, arrived } = await edit('拖拉机', '60')
    form.price.value = '70'
    form.pictures.value = ['/not-in-the-record.jpg']
    await nextTick()
    arrived.noteSaved()
    form.price.value = '75'
    await nextTick()
    expect(await goOn('拖拉机', '70')).toEqual(['拖拉机', '75', ['/not-in-the-record.jpg']])
    expect(await goOn('拖拉机', '90')).toEqual(['拖拉机', '90', ['/not-in-the-record.jpg']])
  })

  test('input after a complete save is kept, too', async () => {
    const { form, arrived } = await edit('拖拉机', '60')
    form.price.value = '70'
    await nextTick()
    arrived()
    form.price.value = '75'
    await nextTick()
    expect(await goOn('拖拉机', '70')).toEqual(['拖拉机', '75', []])
  })
})

test('values that the page fills in itself are not kept', async () => {
  const { form } = await open('licence')
  form.name.value = '王建国'
  await nextTick()
  expect(values(await open('licence'))).toEqual(['', '', []])
})
