import { beforeEach, describe, expect, it } from 'vitest'
import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { MachineState } from '../../src/domain/machine'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { phone, phoneOf } from '../core/testPhone'
import { daysAgo, db, resetDatabase } from '../core/database'
import { piecesSold } from '../rules/counts'
import { people, type Person } from '../seed/users'

beforeEach(resetDatabase)

const { farmer, shopkeeper } = people

const lists = {
  likedNews: 'GET informationlikes/informationLikes/getLikeListApp',
  likedPosts: 'GET informationlikes/informationLikes/getLikeListByNongYouCircle',
  kept: 'GET information_collection/informationCollection/getCollectListApp',
  seen: 'GET sysuserfootprint/sysUserFootprint/getUserFootprintList',
  followed: 'GET sys/storeWatchSheet/queryListByUserId',
  coupons: 'GET marketingsubsidy/sysCouponReceiver/queryPageListByCreateBy',
  ratings: 'GET informationcomments/informationComments/queryCommentInfoListByUserId',
}
const statistics = async (who: Person) => (await phoneOf(who)('GET sys/user/getUserProfile', { userId: people[who].id })).statistics

it('each count on the profile equals the length of its list, also after changes', async () => {
  const ask = phoneOf('farmer')
  const rows = async () => {
    const all = (key: string, types: number[], field: string) => Promise.all(types.map(async type => {
      const list = await ask(key, { [field]: type })
      return (list.getCollectListApp ?? list).length
    })).then(counts => counts.reduce((sum, one) => sum + one, 0))
    return {
      like: await all(lists.likedNews, [1], 'likeType') + (await ask(lists.likedPosts)).length,
      collect: await all(lists.kept, [1, 2, 3], 'type'),
      footprint: await all(lists.seen, [1, 2, 3, 4, 5], 'browseType'),
      followWithInterest: (await ask(lists.followed)).length,
      couponNumber: (await ask(lists.coupons, { pageSize: 100 })).length,
    }
  }
  const before = await rows()
  expect(await statistics('farmer')).toEqual(before)

  const post = db().posts.find(one => one.state === 2 && !db().likes.some(like => like.id === one.id && like.createBy === farmer.id))!
  await ask('POST informationlikes/informationLikes/add', { likeType: 5, likeAssociation: post.id })
  await ask('POST agrMaterial/agrMaterialCollect/add', { agrId: db().supplies[0]!.id })
  await ask('POST sys/storeWatchSheet/add', { concernType: 1, concernId: db().enterprises[1]!.companyId })
  const machine = db().machines[0]!.id
  for (const browseType of [4, 4, '']) {
    await ask('POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineListDetail', { machineId: machine, browseType })
  }
  expect(await statistics('farmer'))
    .toEqual({ ...before, like: before.like + 1, collect: before.collect + 1, footprint: before.footprint + 1, followWithInterest: before.followWithInterest + 1 })
  expect(await rows()).toEqual(await statistics('farmer'))

  // Deleted records disappear from the lists and their counts
  post.state = 4
  expect((await statistics('farmer')).like).toBe(before.like)
})

it('an unfollowed shop leaves the list, and can be followed again', async () => {
  const ask = phoneOf('farmer')
  const shop = db().enterprises[1]!
  const followers = async () =>
    (await phoneOf('shopkeeper')('GET enterpriseinformation/enterpriseInformation/getEnterpriseById', { id: shop.id })).enterpriseInformation.numberFollowers
  const before = await followers()
  // The page of a machine sends the enterprise's id, that of a product the company's
  await ask('POST sys/storeWatchSheet/add', { concernType: 1, concernId: shop.companyId })
  await ask('POST sys/storeWatchSheet/add', { concernType: 2, concernId: shop.id })
  const [row, ...others] = await ask(lists.followed)
  expect(row).toMatchObject({ type: 1, businessOwner: shopkeeper.id, enterpriseId: shop.id, eid: shop.companyId })
  expect(others).toEqual([])
  expect(await followers()).toBe(before + 1)

  await ask('POST sys/storeWatchSheet/Unfollow', { id: row.id })
  expect(await ask(lists.followed)).toEqual([])
  await ask('POST sys/storeWatchSheet/add', { id: row.id })
  expect(await ask(lists.followed)).toEqual([row])
})

describe('coupons', () => {
  /** Gives the farmer one coupon for each name, which is the number of days until it ends. */
  const giveCoupons = (...names: string[]) => {
    const [coupon] = db().coupons
    db().coupons = names.map(couponName => ({ ...coupon!, createBy: farmer.id, couponName, writeOffEnd: daysAgo(-Number(couponName)) }))
  }

  it('that end soon have a countdown, and expired ones come last', async () => {
    giveCoupons('-20', '0', '25')
    const soon = await phoneOf('farmer')(lists.coupons, { expire: 'on' })
    expect(soon).toEqual([expect.objectContaining({ couponName: '0', countDown: expect.stringMatching(/^\d\d:[0-5]\d:[0-5]\d$/) })])
    const all = await phoneOf('farmer')(lists.coupons)
    expect(all.map((one: any) => [one.couponName, one.expire])).toEqual([['0', 0], ['25', 0], ['-20', 1]])
  })

  it('are paged and end with an empty page', async () => {
    giveCoupons('1', '2', '3', '4', '5')
    const pages = []
    for (let pageNo = 1; pageNo <= 4; pageNo++) {
      pages.push((await phoneOf('farmer')(lists.coupons, { pageNo, pageSize: 2 })).map((one: any) => one.couponName))
    }
    expect(pages).toEqual([['1', '2'], ['3', '4'], ['5'], []])
  })
})

it('a rated order moves from the open to the finished ratings', async () => {
  const ask = phoneOf('farmer')
  const own = { createBy: farmer.id, evaluationStatus: 1 }
  const job = Object.assign(db().enrolments[0]!, { workerNumber: farmer.id, createBy: shopkeeper.id, workingCondition: EnrolmentState.confirmed, evaluationStateLive: 1 })
  const hire = Object.assign(db().hireOrders[0]!, own, { orderStatus: HireState.confirmed })
  const purchase = Object.assign(db().supplyOrders[0]!, own, { agriculturalOrderStatus: SupplyOrderState.received })
  db().afterSales = []
  const idsOf = async (commentType: number) => {
    const { CommentList } = await ask(lists.ratings, { commentType })
    return CommentList.map((one: any) => one.orderId ?? one.id ?? one.newsId)
  }
  const orders = [job.id, hire.id, purchase.id]
  expect(await idsOf(1)).toEqual(expect.arrayContaining(orders))
  const before = await idsOf(2)

  for (const [index, orderType] of [2, 3, 1].entries()) {
    expect(await ask('POST orderComment/add', { orderId: orders[index], orderType, commentContent: '满意', describeScore: 5, images: '/works/load-truck.svg' })).toBeNull()
  }
  const article = db().news[0]!.id
  await ask('POST informationcomments/informationComments/add%20', { informationNumber: article, commentContent: '写得好' })
  expect((await idsOf(1)).filter((id: string) => orders.includes(id))).toEqual([])
  expect((await idsOf(2)).toSorted()).toEqual([...before, ...orders, article].toSorted())
  const { CommentList } = await ask(lists.ratings, { commentType: 2 })
  const said = { commentContent: '满意', commentPicture: '/works/load-truck.svg', evaluationTime: expect.any(String) }
  expect(CommentList.filter((one: any) => orders.includes(one.orderId ?? one.id))).toMatchObject([2, 4, 5].map(type => ({ type, ...said })))
})

it('public counts include only what others can see: products on sale and published farm works', async () => {
  const visitor = phone()
  for (const { id } of db().enterprises) {
    const goods = await visitor('GET agricultural_material_information/agriculturalMaterialInformation/querySupplyResourceByEnterpriseId', { enterpriseId: id })
    expect(await visitor('GET enterpriseinformation/enterpriseInformation/queryById', { id })).toMatchObject({ tasksNumber: goods.length })
  }
  const works = db().works.filter(one => one.createBy === farmer.id)
  const out = works.filter(one => one.releaseTime).length
  expect(out).toBeLessThan(works.length)
  expect(await visitor('GET sys/user/userById', { userId: farmer.id })).toMatchObject({ totalNumber: out })
  works[0]!.deleted = true
  expect(await visitor('GET sys/user/userById', { userId: farmer.id })).toMatchObject({ totalNumber: out - 1 })
})

it('others see only the published records of a user', async () => {
  const visitor = phone()
  const { driver } = people
  const profile = await visitor('GET sys/user/userById', { userId: driver.id })
  expect(Object.keys(profile).toSorted()).toEqual(['avatar', 'id', 'operatingName', 'phone', 'realname', 'totalNumber'])

  const works = await visitor('GET nmhzfarmwork/zidiFarmWork/queryMyFarmWorkList', { userId: farmer.id, farmState: 0 })
  expect(works.length).toBeGreaterThan(0)
  expect(works.every((one: any) => one.farmState === 1)).toBe(true)

  const machines = await visitor('GET agriculturalmachineryinformation/agriculturalMachineryInformation/getAgriculturalByUserId',
    { userId: driver.id, onState: MachineState.inReview, pageSize: 100 })
  expect(machines.map((one: any) => one.machineryId).toSorted())
    .toEqual(db().machines.filter(one => one.createBy === driver.id && one.onState === MachineState.open).map(one => one.id).toSorted())
})

it.each([
  ['newcomer', { Identity: '请先完成实名认证', MerchantPerson: 6, MerchantBusiness: 6, MerchantCompany: 6 }],
  ['worker', { MerchantPerson: 6, MerchantBusiness: 6, MerchantCompany: 6 }],
  ['shopkeeper', { MerchantPerson: 6, MerchantBusiness: 1, MerchantCompany: 6 }],
] as const)('the merchant states of the %s', async (who, states) => {
  expect(await phoneOf(who)('GET payMerchantManagement/payMerchantManagement/weatherSubMerchantSettled')).toMatchObject(states)
})

it('the tab "我的" works for a visitor without a login', async () => {
  const visitor = phone()
  expect(await visitor('GET irrigation/waterCardManagement/queryByUserId')).toEqual({})
  expect(await visitor('GET nmhzfarmpeople/zidiFarmPeople/getZidiFarmPeopleByUserId')).toEqual({})
  expect(await visitor('GET sys/orderForGoods/getOrderForGoodsNumber')).toEqual({ unpaid: 0, unshipped: 0, toBeReceived: 0, refund: 0 })
})

it('a shop recommends its chosen products, or else its best sellers', async () => {
  const [, farmShop, drivers, orchard] = db().enterprises
  const ask = (key: string, data: object) => phone()(`GET ${key}`, data)
  const showcase = 'agricultural_material_information/agriculturalMaterialInformation/getStoreRecommend'
  expect((await ask(showcase, { affiliatedCompany: farmShop!.id })).RECOMMEND.length).toBeGreaterThan(3)
  expect(await ask(showcase, { affiliatedCompany: drivers!.id })).toEqual({ RECOMMEND: [] })
  const goods = db().supplies.filter(one => one.affiliatedCompany === orchard!.id)
  const best = Math.max(...goods.map(one => piecesSold(db(), one.id)))
  const { RECOMMEND } = await ask(showcase, { affiliatedCompany: orchard!.id })
  expect(piecesSold(db(), RECOMMEND[0].id)).toBe(best)
  expect(await ask('hierarchicalsystem/hierarchicalSystem/queryGradeByCount', { count: '58', gradeType: '1' })).toMatchObject({ gradeName: '银牌农忙发布人' })
})
