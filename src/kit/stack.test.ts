import { beforeEach, describe, expect, it } from 'vitest'
import { showTab, livePages, navigateBack, navigateTo, openPages, redirectTo, reLaunch, topPage } from './stack'

const settled = () => new Promise<void>(resolve => setTimeout(resolve))
const paths = () => openPages.value.map(page => page.path.replace(/^pages\//, ''))

async function walk(...steps: (() => void)[]) {
  for (const step of steps) {
    step()
    await settled()
  }
}

describe('the page stack', () => {
  beforeEach(() => walk(() => reLaunch('/pages/index/index')))

  it('navigates after the calling code has ended, in the requested order', async () => {
    await walk(() => navigateTo('/pages/login/login'))
    const login = topPage.value
    reLaunch('/pages/kbot/pop', {}, login)
    navigateTo('/pages/login/setPassword/setPassword', {}, login)
    expect(topPage.value).toBe(login)
    await settled()
    expect(paths()).toEqual(['kbot/pop', 'login/setPassword/setPassword'])
    expect(openPages.value[0]!.built).toBe(false)
    await walk(() => navigateBack())
    expect(topPage.value!.built).toBe(true)
  })

  it('the same address can be open twice', async () => {
    await walk(() => navigateTo('/pages/weather/index', { city: '菏泽市' }), () => navigateTo('/pages/weather/index', { city: '济南市' }))
    expect(openPages.value.slice(1).map(page => page.query.city)).toEqual(['菏泽市', '济南市'])
  })

  it('tells values from the app apart from those in a link', async () => {
    await walk(() => navigateTo('/pages/pay/pay?price=1&title=a', { price: 2 }))
    expect(topPage.value).toMatchObject({ query: { price: '2', title: 'a' }, handed: { price: '2' } })
  })

  it('ignores unknown addresses', async () => {
    await walk(() => navigateTo('/pages/Order/detail'), () => reLaunch('/toString'), () => redirectTo('/pages/none'))
    expect(paths()).toEqual(['index/index'])
  })

  it('ignores navigation from closed pages', async () => {
    await walk(() => navigateTo('/pages/order/detail'))
    const order = topPage.value
    await walk(() => navigateBack())
    await walk(() => navigateTo('/pages/pay/pay', {}, order), () => reLaunch('/pages/mine/mine', {}, order), () => navigateBack(1, order))
    expect(paths()).toEqual(['index/index'])
  })

  it.each([
    ['goes back', (from: typeof topPage.value) => navigateBack(1, from), ['index/index', 'login/login']],
    ['is replaced', (from: typeof topPage.value) => redirectTo('/pages/order/order', {}, from), ['index/index', 'order/order', 'login/login']],
    ['relaunches', (from: typeof topPage.value) => reLaunch('/pages/order/order', {}, from), ['index/index', 'order/order', 'login/login']],
  ])('leaves the page on top alone when a covered one %s', async (_, step, left) => {
    await walk(() => navigateTo('/pages/pay/pay'))
    const pay = topPage.value
    await walk(() => navigateTo('/pages/login/login'), () => step(pay))
    expect(paths()).toEqual(left)
  })

  it('keeps the state of the other tabs until a relaunch', async () => {
    const home = topPage.value
    await walk(() => showTab('pages/mine/mine'))
    expect(paths()).toEqual(['mine/mine'])
    expect(livePages.value).toHaveLength(2)
    await walk(() => showTab('pages/index/index'))
    expect(topPage.value).toBe(home)
    await walk(() => reLaunch('/pages/mine/mine'))
    expect(livePages.value).toHaveLength(1)
  })

  it('going back from the only page opens the home page', async () => {
    await walk(() => reLaunch('/pages/order/detail'), () => navigateBack())
    expect(paths()).toEqual(['index/index'])
    await walk(() => navigateBack())
    expect(paths()).toEqual(['index/index'])
  })
})
