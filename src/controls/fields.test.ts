// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createApp, h, nextTick, reactive, type App, type Component } from 'vue'
import { toast } from '@/kit/toast'
import choiceField from './choiceField.vue'
import comboField from './comboField.vue'
import dateField from './dateField.vue'
import regionField from './regionField.vue'

vi.mock('@vant/area-data', () => {
  throw new Error('no network')
})

let app: App
const held = reactive<Record<string, unknown>>({})

/** Mounts a field; `models` has the values of its models. */
function place(field: Component, models: Record<string, unknown>, props: object = {}) {
  Object.assign(held, models)
  const update = Object.fromEntries(Object.keys(models).map(name => [`onUpdate:${name}`, (value: unknown) => (held[name] = value)]))
  app = createApp(() => h(field, { ...held, ...update, ...props }))
  app.mount('#app')
}

const row = () => document.querySelector<HTMLElement>('.van-field')!
const shown = () => row().querySelector('input')!.value
async function tap(what: string | HTMLElement) {
  const all = [...document.querySelectorAll<HTMLElement>('button, li, .van-calendar__day')]
  const found = typeof what === 'string' ? all.find(one => [one.textContent!.trim(), one.getAttribute('aria-label')].includes(what)) : what
  found!.click()
  // Vant's picker emits its value a few ticks later
  for (let turn = 0; turn < 3; turn++) await nextTick()
}
/** the first and last option of each wheel */
const wheels = () => [...document.querySelectorAll('.van-picker-column')].map(column => {
  const options = [...column.querySelectorAll('li')].map(option => option.textContent!.trim())
  return `${options[0]}-${options.at(-1)}`
})

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-05T14:30:00+08:00'), toFake: ['Date'] })
  document.body.innerHTML = '<div id="app"></div>'
})
afterEach(() => {
  app.unmount()
  vi.useRealTimers()
  for (const name in held) delete held[name]
})

describe('dateField', () => {
  it.each([
    ['what it holds', '1968-01-10', {}, '1968-01-10'],
    ['today when it is empty', '', {}, '2026-03-05'],
    ['a likely age for a date of birth', '', { birth: true }, '1986-03-05'],
    ['the latest day in place of a later one', '', { maxDate: new Date(2025, 11, 31) }, '2025-12-31'],
    ['a time of day', '2026-04-01 07:05', { time: true }, '2026-04-01 07:05'],
    ['no time before now', '2026-03-05 09:00', { time: true, minDate: 'now' }, '2026-03-05 14:30'],
    ['no time after the other field', '', { time: true, maxDate: '2026-03-01 08:15' }, '2026-03-01 08:15'],
    ['any time while the other field is empty', '2026-03-09 08:15', { time: true, maxDate: '' }, '2026-03-09 08:15'],
  ])('offers %s', async (_, date, props, chosen) => {
    place(dateField, { modelValue: date }, props)
    await tap(row())
    if ('time' in props) await tap('下一步')
    await tap('确认')
    expect(held.modelValue).toBe(chosen)
  })

  it('limits the time only on the day of the limit; "now" is the moment when the picker opens', async () => {
    place(dateField, { modelValue: '' }, { time: true, minDate: 'now', maxDate: '2026-03-07 18:00' })
    vi.setSystemTime(new Date('2026-03-05T15:45:00+08:00'))
    await tap(row())
    expect(wheels()).toEqual(['2026-2026', '03-03', '05-07', '15-23', '45-59'])
    await tap('06')
    expect(wheels().slice(3)).toEqual(['00-23', '00-59'])
    await tap('07')
    expect(wheels()[3]).toBe('00-18')
  })

  it('holds a range of days, which can be cleared', async () => {
    place(dateField, { modelValue: '', last: '' }, { clearable: true, minDate: 'now' })
    await tap(row())
    await tap('9')
    await tap('12')
    await tap('确认')
    expect([held, shown()]).toEqual([{ modelValue: '2026-03-09', last: '2026-03-12' }, '2026-03-09--2026-03-12'])
    await tap('清空')
    expect(held).toEqual({ modelValue: '', last: '' })
  })

  it('opens a range that has begun in an earlier month at the first day that is still allowed', async () => {
    place(dateField, { modelValue: '2026-02-27', last: '2026-03-08' }, { minDate: 'now' })
    await tap(row())
    expect(document.querySelector('.van-calendar__header')!.textContent).toContain('2026年3月')
    await tap('确认')
    expect(held).toEqual({ modelValue: '2026-03-05', last: '2026-03-08' })
  })
})

describe('choiceField', () => {
  const choices = [{ text: '男', value: 1 }, { text: '女', value: 2 }]

  it('treats the values "2" and 2 as equal, and returns 2', async () => {
    place(choiceField, { modelValue: '2' }, { choices })
    expect(shown()).toBe('女')
    await tap(row())
    await tap('确认')
    expect(held.modelValue).toBe(2)
  })

  it('keeps its value while there are no options', async () => {
    place(choiceField, { modelValue: '' }, { choices: [] })
    await tap(row())
    await tap('确认')
    expect(held.modelValue).toBe('')
  })
})

describe('comboField', () => {
  const candidates = ['中国农业银行', '中国建设银行', '莱商银行']
  it.each([
    ['', candidates],
    ['中国', ['中国农业银行', '中国建设银行']],
    ['莱商银行', candidates],
    ['信用社', []],
  ])('with "%s" typed it lists %o', async (typed, listed) => {
    place(comboField, { modelValue: typed }, { candidates })
    await tap(row())
    expect([...document.querySelectorAll('.van-popup .matches .van-cell')].map(cell => cell.textContent)).toEqual(listed)
  })
})

it("shows a toast if the regions can't be loaded", async () => {
  place(regionField, { modelValue: '' })
  await tap(row())
  await vi.waitFor(() => expect(toast.value?.text).toBe('暂无网络连接'))
})

it('the region picker opens on the stored region, also if the map names its city in another way', async () => {
  vi.doUnmock('@vant/area-data')
  place(regionField, { modelValue: '重庆市-重庆市-城口县' })
  await tap(row())
  await vi.waitFor(() => expect(document.querySelector('.van-picker')).toBeTruthy())
  await tap('确认')
  expect(held.modelValue).toBe('重庆市-县-城口县')
})
