import dayjs from 'dayjs'
import { beforeEach, expect, test } from 'vitest'
import { signIn } from '../core/session'
import { phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase, stamp } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

const here = { mapLongitudePerson: '115.5021', mapLatitudePerson: '35.2305' }
let lastId = 0
const question = (problem: string, more: object = {}) =>
  ['GET chatBot/askAQuestion', { problem, id: `q${++lastId}`, ...here, ...more }] as const

test.each([
  ['明天天气怎么样', 'text', /^菏泽市明天.+℃/],
  ['北京后天下雨吗', 'text', /^北京市后天/],
  ['小麦什么时候浇水', 'text', /越冬水/],
  ['玉米叶子有虫怎么治', 'text', /心叶/],
  ['你好', 'text', /您好/],
  ['宇宙有多大', 'text', /答不上来/],
  ['我要找5个人收玉米每人一天150元', 'command', /^我听到的是：找5个人收玉米，每人每天150元，其他的照您的原话。看到“发布成功”/],
  ['找几个人收白菜，一斤五毛，后天', 'command', /找人收白菜，后天，其他的照您的原话。这条农活还没有发布/],
  ['不小心喝了农药', 'tips', /120/],
  ['我要买农资', 'referer', /./],
  ['我要发布农机', 'others', /^农机$/],
  ['我报名的农活', 'orderb', /./],
  ['我租的农机', 'orderm', /./],
  ['我买的化肥发货了吗', 'ordera', /./],
])('answers "%s"', async (problem, itemType, cont) => {
  const answer = await phoneOf('farmer')(...question(problem))
  expect(answer).toMatchObject({ itemType, problem, cont: expect.stringMatching(cont) })
})

const lists = {
  machine: 'POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineryListApp',
  busy: 'POST nmhzfarmwork/zidiFarmWork/queryWorkListApp',
  someone: 'POST nmhzfarmpeople/zidiFarmPeople/queryFarmPeopleListApp',
  material: 'POST agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp',
  news: 'GET news_information/newsInformation/getList',
  knowledge: 'GET varietydetail/varietyDetail/list',
}

test.each([
  ['哪里有便宜的收割机', 'machine', /收割机/],
  ['附近有没有找活的', 'someone', /./],
  ['附近有什么农活', 'busy', /./],
  ['哪有招人掰玉米的', 'busy', /玉米/],
  ['尿素多少钱一袋', 'material', /尿素/],
  ['农机补贴怎么申请', 'news', /补贴/],
  ['小麦哪个品种好', 'knowledge', /小麦/],
] as const)('the answer to "%s" has ids by which its records can be loaded', async (problem, itemType, fits) => {
  const ask = phoneOf('farmer')
  const answer = await ask(...question(problem))
  expect(answer.itemType).toBe(itemType)
  const reply = await ask(lists[itemType], { ids: answer.ids })
  const rows: object[] = reply.records ?? reply.farmPeoplePublicList ?? reply
  expect(rows).toHaveLength(answer.ids.split(',').length)
  for (const row of rows) expect(JSON.stringify(row)).toMatch(fits)
})

test('a question for cheap machines lists the cheapest first', async () => {
  const ask = phoneOf('farmer')
  const { ids } = await ask(...question('哪里有便宜的收割机'))
  const prices = (await ask(lists.machine, { ids })).map((one: any) => one.rentalUnitPrice)
  expect(prices).toEqual(prices.toSorted((a: number, b: number) => a - b))
})

test.each([
  ['帮我找农资', { type: 1 }, '农资', ['materialId', 'agriculturalMaterialsPhoto', 'agriculturalMaterialPrice']],
  ['帮我找小麦收割机', { type: 2 }, '农机', ['machineryId', 'hostPicture', 'rentalUnitPrice']],
  ['帮我找农人', {}, '农人', ['createBy', 'lookFarmPeopleId', 'realName', 'industryName', 'phone']],
  ['查看今天农产品价格', {}, '农产品', ['productsName', 'productsPicture', 'productsPrice', 'productsPictureContrast']],
])('the chip "%s" gets records with the fields of their cards', async (problem, more, commandType, fields) => {
  const { itemType, command } = await phoneOf('farmer')(...question(problem, more))
  expect([itemType, command.length, command[0].commandType]).toEqual(['command', 1, commandType])
  for (const field of fields) expect(command[0].dataList[0][field], field).toBeTruthy()
})

test.each([
  ['帮我找灌溉设备', { commandType: '灌溉' }],
  ['灌溉水卡怎么使用', { commandType: '页面', commandName: '水卡' }],
  ['跳转到资讯', { commandType: '页面', commandName: '农业资讯' }],
  ['我的农机', { commandType: '页面', page: '/pages/management/management' }],
])('the chip "%s" gets its card', async (problem, command) => {
  expect((await phoneOf('farmer')(...question(problem))).command).toMatchObject([command])
})

test('the form for a farm work is offered only after the identity check', async () => {
  expect(await phoneOf('farmer')(...question('我要发布农活'))).toMatchObject({ itemType: 'others', cont: '农活' })
  const { command } = await phoneOf('newcomer')(...question('我要发布农活'))
  expect(command).toMatchObject([{ commandType: '发布农活', commandName: '发布农活', certification: 0 }])
})

test('"再次寻找" pages through the results, starts again after the last page, and adds no history record', async () => {
  const ask = phoneOf('farmer')
  const page = async (pageNo: number) => {
    const again = pageNo > 1 ? { isSearchAgain: 1, pageNo } : {}
    return (await ask(...question('帮我找种子', again))).command[0].dataList.map((one: any) => one.materialId) as string[]
  }
  const [first, second, third] = [await page(1), await page(2), await page(3)]
  expect(new Set([...first, ...second]).size).toBe(first.length + second.length)
  expect(third).toEqual(first)
  const { records } = await ask('GET chatBot/recordList')
  expect(records).toHaveLength(1)
  expect(JSON.parse(records[0].answer)).toMatchObject({ id: records[0].id, slrSesRecId: records[0].id })
})

test('a photo gets a made-up answer that says so, and is marked in the history', async () => {
  const ask = phoneOf('farmer')
  expect(await ask(...question('/msg/7.jpg', { type: 3 }))).toMatchObject({ itemType: 'yjsw', cont: expect.stringContaining('演示') })
  expect((await ask('GET chatBot/recordList')).records).toMatchObject([{ problem: '/msg/7.jpg', problemType: 'yjsw' }])
})

test("HTML in a question is harmless in the answer", async () => {
  const { cont } = await phoneOf('farmer')(...question('<img src=x onerror=alert(1)>玉米怎么唱歌'))
  expect(cont).toContain('玉米怎么唱歌')
  expect(cont).not.toMatch(/[<>]/)
})

test('an answer can be played as a sound file', async () => {
  const ask = phoneOf()
  const { audioUrl, audioDuration } = await ask('POST chatBot/slrContToSpeech', { text: '小麦什么时候浇水', slrSesRecId: '1' })
  expect(audioDuration).toBeGreaterThan(0)
  const { operations } = await import('../core/app')
  for (const url of [audioUrl, '/voices/opt/upload/mp3/slr/%E5%B7%B2%E7%99%BB%E5%BD%95.mp3']) {
    const bytes = Buffer.from(await (await operations.request(url)).arrayBuffer())
    expect([bytes.toString('latin1', 0, 4), bytes.readUInt32LE(4)]).toEqual(['RIFF', bytes.length - 8])
  }
})

test('a spoken demand becomes a farm work in the lists, and the reply has no `result`', async () => {
  const { operations } = await import('../core/app')
  const response = await operations.request('/nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork', {
    method: 'POST',
    headers: { 'X-Access-Token': signIn(people.farmer.id).token },
    body: JSON.stringify({
      createBy: people.worker.id, farmWorkContent: '我要找5个人收玉米每人一天150元',
      mapLongitude: '115.4673', mapLatitude: '35.2640', chineseAddress: '',
    }),
  })
  expect(await response.json()).toEqual({ success: true, message: '', code: 200 })
  runPendingTimers()
  const [newest] = await phoneOf()(lists.busy, { pageNo: 1, pageSize: 1 })
  expect(newest).toMatchObject({
    workTitle: '找5个人收玉米', workQuotation: '150', workloadUnit: 1, industryProfession: '0009', contactName: people.farmer.name,
  })
  expect(db().works[0]).toMatchObject({ createBy: people.farmer.id, peopleNumber: '5' })
})

test('offers machine owners only demands whose last day isn\'t over', async () => {
  const [demand] = db().machineDemands
  const offers = async (operationStartTime: string, operationEndTime: string) => {
    db().machineDemands = [{ ...demand!, operationStartTime, operationEndTime }]
    return (await phoneOf('driver')(...question('我会开收割机，哪家要人'))).command?.length
  }
  const [yesterday, today] = [stamp(dayjs().subtract(1, 'day')).slice(0, 10), stamp().slice(0, 10)]
  expect([await offers(yesterday, today), await offers(today, ''), await offers('2020-05-01', '2020-05-03')]).toEqual([1, 1, undefined])
})
