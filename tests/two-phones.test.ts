/*
 * Lets two phones of the same user work on one record, and checks that neither undoes the other's
 * work. Two tables hold the cases, and a loop turns each entry into a test: forms that both phones
 * open before either saves, and lists where both ask to delete before either confirms. This order
 * matters, because only a page that was loaded earlier can hold outdated values. The last test
 * does the same on the page of a single post.
 */
import type { Locator } from '@playwright/test'
import { PostState } from '../src/domain/circle'
import { Sex } from '../src/domain/user'
import { people, type Person } from '../server/seed/users'
import { type App, expect, test, type LocalServer } from './journey'

interface Form {
  who: Person
  /**
   * Taken from the parameter of the server helper, so a name that it doesn't accept fails to
   * compile.
   */
  records: Parameters<LocalServer['records']>[0]
  /** the record of the form */
  isIt: (record: any) => boolean
  address: (record: any) => string
  button: string
  /** the field that each phone changes, and the new text */
  changes: [field: string, text: string][]
  /**
   * Holds the new values of both phones, so a lost change of either one fails the comparison.
   */
  saved: Record<string, unknown>
}

const field = (app: App, label: string) => app.top.getByLabel(label, { exact: true })
async function change(app: App, label: string, text: string) {
  // A field that can't be typed into opens a list instead, where the text is tapped and confirmed.
  if (await field(app, label).isEditable()) return field(app, label).fill(text)
  await field(app, label).click()
  await app.tap(text)
  await app.tap('确认')
}

const forms: Record<string, Form> = {
  product: {
    who: 'shopkeeper',
    records: 'supplies',
    isIt: one => one.agriculturalMaterialName.startsWith('郑单958'),
    address: ({ id }) => `/pages/agriculturalMaterialManagement/agriculturalMaterialManagementEdit?id=${id}`,
    button: '保存',
    changes: [['价格', '77.7'], ['商品名称', '郑单958 玉米良种']],
    saved: { agriculturalMaterialPrice: 77.7, agriculturalMaterialName: '郑单958 玉米良种' },
  },
  machine: {
    who: 'driver',
    records: 'machines',
    isIt: one => one.machineryName === '2204大马力拖拉机',
    address: ({ id }) => `/pages/management/newEditMachinery?id=${id}`,
    button: '提交',
    changes: [['价格', '41'], ['作业效率', '77']],
    saved: { rentalUnitPrice: 41, workEfficiency: '77' },
  },
  'machine that operators edit': {
    who: 'operator',
    records: 'machines',
    isIt: one => one.machineryName === '2204大马力拖拉机',
    address: ({ id }) => `/pages/agriculturalMachinery/agriculturalMachineryEdit?id=${id}`,
    button: '修改',
    changes: [['租用单价', '41'], ['作业效率', '77']],
    saved: { rentalUnitPrice: 41, workEfficiency: '77' },
  },
  plot: {
    who: 'farmer',
    records: 'plots',
    isIt: one => one.createBy === people.farmer.id,
    // The whole plot goes into the address, so both phones start from the values it had before the
    // first change.
    address: plot => `/pages/identifyOrder/addLand/addLand?${new URLSearchParams({ ...plot, type: 1, cropType_dictText: '小麦' })}`,
    button: '提交',
    changes: [['地块名称', '东边'], ['地址:', '青禾村东地']],
    saved: { parcelName: '东边', chineseAddress: '青禾村东地' },
  },
  'delivery address': {
    who: 'farmer',
    records: 'addresses',
    isIt: one => one.createBy === people.farmer.id,
    address: ({ id }) => `/pages/amachinery/addOrders?id=${id}`,
    button: '保存',
    changes: [['手机号', '13900000009'], ['详细地址', '青禾村5号']],
    saved: { contactInformation: '13900000009', detailedAddress: '青禾村5号' },
  },
  'user account': {
    who: 'newcomer',
    records: 'users',
    isIt: one => one.id === people.newcomer.id,
    address: () => '/pages/setup/account',
    button: '保存',
    changes: [['用户名', '郑雨'], ['性别', '男']],
    saved: { realname: '郑雨', sex: Sex.man },
  },
  'worker profile': {
    who: 'worker',
    records: 'workers',
    isIt: one => one.createBy === people.worker.id,
    address: () => '/pages/mine/curriculumVitae/curriculumVitae',
    button: '完成',
    changes: [['请输入年龄', '46'], ['个人描述', '会修农机']],
    saved: { ageRange: '46', receiveOrderRequirement: '会修农机' },
  },
}

for (const [name, { who, records, isIt, address, button, changes, saved }] of Object.entries(forms)) {
  test(`two phones change different fields of the same ${name}, and neither undoes the other`, async ({ openPhone, server }) => {
    const before = (await server.records(records)).find(isIt)
    // Found by its id, because a form may change the very field that isIt looks at, such as the
    // name of the product.
    const stored = async () => (await server.records(records)).find(one => one.id === before.id)
    const phones = [await openPhone(who), await openPhone(who)]
    for (const phone of phones) {
      await phone.start(address(before))
      // A filled first field shows that the record has arrived. Both phones must have it before
      // the first one saves.
      await expect(field(phone, changes[0]![0])).not.toHaveValue('')
    }
    // The index pairs each change with a phone. For the product, the first saves the price 77.7;
    // the second still shows the old price when it saves the name, and 77.7 must remain.
    for (const [index, [label, text]] of changes.entries()) {
      const phone = phones[index]!
      await change(phone, label, text)
      // Listens before the click and is awaited after it, so a quick answer isn't missed. The
      // pattern covers the three endings of the edit addresses that the forms use.
      const answer = phone.page.waitForResponse(response => /\/edit(AndSpecifications|BasicInformation)?$/.test(response.url()))
      await phone.top.getByRole('button', { name: button, exact: true }).first().click()
      expect(await (await answer).json()).toMatchObject({ success: true })
    }
    expect(await stored()).toMatchObject(saved)
  })
}

const lists: { name: string; who: Person; address: string; text: string; ask?: (row: Locator) => Promise<unknown> }[] = [
  { name: 'post that operators manage', who: 'operator', address: '/pages/nongyouCircle/nongyouCircleManage', text: '玉米收割机下地试了试' },
  {
    name: 'machine that operators manage', who: 'operator', address: '/pages/agriculturalMachinery/index', text: '40升植保无人机',
    // The menu is searched on the whole page, because it doesn't have to lie inside the row.
    async ask(row) {
      await row.getByText('更多').click()
      await row.page().locator('menu').getByText('删除', { exact: true }).click()
    },
  },
  { name: 'product', who: 'shopkeeper', address: '/pages/agriculturalMaterialManagement/agriculturalMaterialManagement', text: '尿素 含氮46%' },
  { name: 'own post', who: 'farmer', address: '/pages/nongyouCircle/nongyouCircle', text: '自家的面粉' },
]

// Entries without their own way of asking press the delete button in the row.
for (const { name, who, address, text, ask = (row: Locator) => row.getByRole('button', { name: '删除', exact: true }).click() } of lists) {
  test(`two phones delete the same ${name}, and it leaves both lists`, async ({ openPhone }) => {
    const phones = [await openPhone(who), await openPhone(who)]
    const rowOn = ({ top }: App) => top.locator('article', { hasText: text })
    for (const phone of phones) {
      await phone.start(address)
      // Only opens the question. Both phones have to reach this point before the record is gone.
      await ask(rowOn(phone))
    }
    // The first phone deletes the record. The second then asks for something that no longer
    // exists, but its row and its question must disappear all the same.
    for (const phone of phones) {
      await phone.tap('确定')
      await expect(rowOn(phone)).toHaveCount(0)
      await expect(phone.top.getByText('确定', { exact: true })).toBeHidden()
    }
    // The pages word this differently, so either text will do, but the second phone has to say
    // that the record was already gone.
    await expect(phones[1]!.toast).toHaveText(/没有找到|已被删除/)
  })
}

test('the page of a post that was deleted on another phone closes its question and no longer shows the post', async ({ openPhone, server }) => {
  const { id, content } = (await server.records('posts')).find(one => one.createBy === people.farmer.id && one.state === PostState.visible)
  const phones = [await openPhone('farmer'), await openPhone('farmer')]
  for (const phone of phones) {
    await phone.start(`/pages/nongyouCircle/nongyouCircleDetails?id=${id}`)
    await phone.top.getByLabel('更多').first().click()
    await phone.tap('删除')
  }
  // The first phone gets the success message and the second, which confirms later, learns that the
  // post is gone.
  for (const [index, answer] of ['删除成功', '该内容已被删除或下架'].entries()) {
    await phones[index]!.tap('确定')
    await expect(phones[index]!.toast).toHaveText(answer)
  }
  // The second phone had the post on its screen until now, so the text must have been taken away.
  await expect(phones[1]!.top.getByText(content)).toBeHidden()
  await expect(phones[1]!.top.getByText('确定', { exact: true })).toBeHidden()
})
