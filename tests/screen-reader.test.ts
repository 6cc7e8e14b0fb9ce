import { expect, test } from './journey'

/* Errands of users who can't see the screen: they find everything by its role and name, and touch nothing. */

test('a new user who cannot see the slider puzzle logs in with an SMS code', async ({ app, page, server }) => {
  await app.start('/pages/login/login')
  await app.top.getByRole('textbox', { name: '+86' }).fill('13900000009')
  await app.top.getByRole('button', { name: '获取验证码' }).press('Enter')
  await expect(app.top.getByRole('dialog', { name: '请完成下方验证' })).toBeFocused()
  await app.top.getByRole('button', { name: '自动完成拼图' }).press('Enter')
  await expect(page.getByRole('status')).toHaveText('验证通过')
  await expect.poll(() => server.records('inbox')).toHaveLength(1)
  await app.top.getByRole('textbox', { name: '请输入验证码' }).fill(await server.lastCode())
  await app.top.getByRole('button', { name: '登录', exact: true }).press('Enter')
  await app.top.getByRole('dialog').getByRole('button', { name: '同意', exact: true }).press('Enter')
  await expect(page.getByRole('status')).toHaveText('登录成功')
})

test('a popup takes the focus, is closed by name, and gives the focus back; its stepper has names, too', async ({ app, server }) => {
  await app.setLogin('farmer')
  const [product] = await server.records('supplies')
  await app.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?id=${product.id}&type=1`)
  const order = app.top.getByRole('button', { name: '立即下单' })
  await order.press('Enter')
  const sheet = app.top.getByRole('dialog')
  await expect(sheet).toBeFocused()
  await sheet.getByRole('button', { name: '增加' }).press('Enter')
  await expect(sheet.getByRole('spinbutton', { name: '数量' })).toHaveValue('2')
  await sheet.getByRole('button', { name: '减少' }).press('Enter')
  await expect(sheet.getByRole('spinbutton', { name: '数量' })).toHaveValue('1')
  await app.top.getByRole('button', { name: '关闭', exact: true }).click({ position: { x: 5, y: 5 } })
  await expect(sheet).toBeHidden()
  await expect(order).toBeFocused()
})
