import { beforeEach, expect, it } from 'vitest'
import type { Plot } from '../../src/domain/plot'
import { phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people, type Person } from '../seed/users'

beforeEach(resetDatabase)

const plots = 'parcelinformation/parcelInformation'
const own = async (who: Person): Promise<Plot[]> => (await phoneOf(who)(`GET ${plots}/list`, { createBy: people.farmer.id, pageSize: 50 })).records
const form = { id: '', chineseAddress: '青禾村东地', parcelName: '东头', plotSize: 3.5, cropType: '3', plotLongitude: '', plotLatitude: '', polygon: null }

it('users can see and change only their own plots', async () => {
  const [plot] = await own('farmer')
  expect((await own('neighbour')).map(one => one.createBy)).toEqual([people.neighbour.id])
  const neighbour = phoneOf('neighbour')
  expect(await neighbour(`POST ${plots}/edit`, { ...form, id: plot!.id })).toMatch('refused')
  await neighbour(`DELETE ${plots}/delete`, { id: plot!.id })
  expect((await own('farmer'))[0]).toEqual(plot)
})

it('a new plot comes first, and the server fills in what the phone didn\'t send', async () => {
  await phoneOf('farmer')(`POST ${plots}/add`, form)
  const [plot] = await own('farmer')
  expect(plot).toMatchObject({ parcelName: '东头', plotSize: 3.5, cropType_dictText: '水稻', polygon: null, plotLongitude: 115.51024, plotLatitude: 35.23217 })
})

it('an edit without position and outline keeps the old ones, and a new outline replaces the old one', async () => {
  const farmer = phoneOf('farmer')
  const [plot] = await own('farmer')
  const edit = (changes: object) => farmer(`POST ${plots}/edit`, { ...form, id: plot!.id, ...changes })
  await edit({})
  const { polygon, plotLongitude, plotLatitude, createTime } = plot!
  expect((await own('farmer'))[0]).toMatchObject({ parcelName: '东头', polygon, plotLongitude, plotLatitude, createTime })
  await edit({ polygon: '[]', plotLongitude: 115.5, plotLatitude: 35.2 })
  expect((await own('farmer'))[0]).toMatchObject({ polygon: '[]', plotLongitude: 115.5, plotLatitude: 35.2 })
  // An address elsewhere drops the old position
  await edit({ chineseAddress: '青禾村西地' })
  expect((await own('farmer'))[0]).toMatchObject({ polygon: null, plotLongitude: 115.49162, plotLatitude: 35.22935 })
})

it.each([
  ['请输入地址', { chineseAddress: ' ' }], ['请输入地块名称', { parcelName: '' }], ['请选择作物', { cropType: '9' }],
])('a plot is refused with "%s"', async (message, changes) => {
  expect(await phoneOf('farmer')(`POST ${plots}/add`, { ...form, ...changes })).toBe(`refused: ${message}`)
  expect(db().plots.filter(one => one.parcelName === form.parcelName)).toEqual([])
})
