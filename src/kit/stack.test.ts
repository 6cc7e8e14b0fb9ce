import { beforeEach, describe, expect, it } from 'vitest'
import { isPage, livePages, navigateBack, navigateTo, openPages, reLaunch, showTab, stepsFrom, topPage } from './stack'

type Steps = ReturnType<typeof stepsFrom>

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
    const fromLogin = stepsFrom(login)
    fromLogin.reLaunch('/pages/kbot/pop')
    fromLogin.navigateTo('/pages/login/alipay')
    expect(topPage.value).toBe(login)
    await settled()
    expect(paths()).toEqual(['kbot/pop', 'login/alipay'])
    expect(openPages.value[0]!.built).toBe(false)
    await walk(() => navigateBack())
    expect(topPage.value!.built).toBe(true)
  })

  it('the same address can be open twice', async () => {
    await walk(() => navigateTo('/pages/farming/farming', { id: 1 }), () => navigateTo('/pages/farming/farming', { id: 2 }))
    expect(openPages.value.slice(1).map(page => page.query.id)).toEqual(['1', '2'])
  })

  it('tells values from the app apart from those in a link', async () => {
    await walk(() => navigateTo('/pages/knowledge/knowledge?id=1&name=a', { id: 2 }))
    expect(topPage.value).toMatchObject({ query: { id: '2', name: 'a' }, handed: { id: '2' } })
  })

  it.each([['/pages/order/detail?id=7', true], ['#/pages/order/detail', true], ['/pages/Order/detail', false], ['/toString', false], ['', false]])(
    '%s is an address: %s', (address, known) => expect(isPage(address)).toBe(known))

  it('ignores navigation from closed pages', async () => {
    await walk(() => navigateTo('/pages/order/order'))
    const fromOrder = stepsFrom(topPage.value)
    await walk(() => navigateBack())
    await walk(() => fromOrder.navigateTo('/pages/setup/setup'), () => fromOrder.reLaunch('/pages/mine/mine'), () => fromOrder.navigateBack())
    expect(paths()).toEqual(['index/index'])
  })

  it.each([
    ['goes back', (from: Steps) => from.navigateBack(), ['index/index', 'login/login']],
    ['is replaced', (from: Steps) => from.redirectTo('/pages/order/order'), ['index/index', 'order/order', 'login/login']],
    ['relaunches', (from: Steps) => from.reLaunch('/pages/order/order'), ['index/index', 'order/order', 'login/login']],
  ])('leaves the page on top alone when a covered one %s', async (_, step, left) => {
    await walk(() => navigateTo('/pages/setup/setup'))
    const covered = stepsFrom(topPage.value)
    await walk(() => navigateTo('/pages/login/login'), () => step(covered))
    expect(paths()).toEqual(left)
  })

  it.each([['/pages/login/login', 3], ['/pages/login/alipay', 3], ['/pages/order/order', 2]] as const)('a page below %s opens another one only if the login has come between', async (above, count) => {
    const covered = stepsFrom(topPage.value)
    await walk(() => navigateTo(above), () => covered.navigateTo('/pages/setup/setup'))
    expect(paths()).toHaveLength(count)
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
    await walk(() => reLaunch('/pages/order/order'), () => navigateBack())
    expect(paths()).toEqual(['index/index'])
    await walk(() => navigateBack())
    expect(paths()).toEqual(['index/index'])
  })
})
