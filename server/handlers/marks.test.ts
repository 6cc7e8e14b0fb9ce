/*
 * Checks views, follows, favourites, likes, browsing history and task counts from the outside: one
 * simulated phone acts, then the same or another phone reads the result. Phones from phoneOf act
 * as a signed-in person, those from phone as a visitor. The tests pick their records from the
 * seeded database and sometimes change it directly, so they rely on the reset before each test.
 */
import { beforeEach, expect, it } from 'vitest'
import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { phone, phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'
import { people } from '../seed/users'

// The tests write to one shared database, so without this reset the follows and views of one would
// change the counts in the next.
beforeEach(resetDatabase)


const machineList = 'POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineryListApp'
const machineDetail = 'POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineListDetail'
const supplyList = 'POST agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp'
const supplyDetail = 'POST agricultural_material_information/agriculturalMaterialInformation/getAgriculturalMaterialInformationById'
const workList = 'POST nmhzfarmwork/zidiFarmWork/queryWorkListApp'
const workerList = 'POST nmhzfarmpeople/zidiFarmPeople/queryFarmPeopleListApp'

it('the cards count every view, also by visitors', async () => {
  const visitor = phone()
  const farmer = phoneOf('farmer')
  // Each entry names a list, the field that holds the card's id there, and the type sent with the
  // view.
  for (const [list, key, type] of [[supplyList, 'materialId', 1], [machineList, 'machineryId', 2], [workList, 'farmWorkId', 4], [workerList, 'lookFarmPeopleId', 5]] as const) {
    const first = async () => {
      const found = await visitor(list)
      // The worker list wraps its records in farmPeoplePublicList; the others reply with the array
      // itself.
      return (found.farmPeoplePublicList ?? found)[0]
    }
    const card = await first()
    // The farmer views twice and the visitor once, and all three must count: repeated views are
    // not merged.
    for (const ask of [visitor, farmer, farmer]) await ask('POST homePage/addPageView', { id: card[key], type })
    expect(await first()).toMatchObject({ [key]: card[key], pageView: card.pageView + 3 })
  }
})

it('a new farm work has no views', async () => {
  await phoneOf('farmer')('POST nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork', { farmWorkContent: '找三个人掰玉米' })
  // The pending timers run before the list is read, so the test need not wait for anything the
  // release has put off.
  runPendingTimers()
  const [work] = await phone()(workList)
  expect(work).toMatchObject({ contactName: people.farmer.name, pageView: 0 })
})

it('a user follows a shop once, by any of its ids, and only that user sees it as followed', async () => {
  // The shop has two ids. The machine below belongs to it, and its detail page is where the test
  // reads the follow status and the number of followers.
  const { companyId, id, numberFollowers } = db().enterprises.find(one => one.createBy === people.driver.id)!
  const { id: machineId } = db().machines.find(one => one.affiliatedCompany === id)!
  const [farmer, worker] = [phoneOf('farmer'), phoneOf('worker')]
  const see = async (ask: typeof farmer) => (await ask(machineDetail, { machineId, createBy: people.farmer.id }))[0]

  // Another user's id in the form is ignored
  for (const concernId of [companyId, id]) await farmer('POST sys/storeWatchSheet/add', { concernId, createBy: people.worker.id })
  expect(await see(farmer)).toMatchObject({ followStatus: 1, numberFollowers: numberFollowers + 1 })
  // The follower count is shared by everyone, while followStatus stays 0 for the worker and the
  // visitor.
  for (const ask of [worker, phone()]) expect(await see(ask)).toMatchObject({ followStatus: 0, numberFollowers: numberFollowers + 1 })

  // The worker names the farmer in the form, yet the farmer's follow must survive.
  await worker('POST sys/storeWatchSheet/Unfollow', { concernId: id, createBy: people.farmer.id })
  expect(await see(farmer)).toMatchObject({ followStatus: 1 })
  // Here the shop comes as id instead of concernId, which must work as well.
  await farmer('POST sys/storeWatchSheet/Unfollow', { id })
  expect(await see(farmer)).toMatchObject({ followStatus: 0, numberFollowers })
  // A request that names neither a shop nor a person is refused.
  expect(await farmer('POST sys/storeWatchSheet/add', { concernType: 1 })).toMatch('refused')
})

it('a machine owner without a shop can be followed', async () => {
  // With no shop to follow, the owner's user id is the key, and the machine's page then shows that
  // person's followers.
  const { id: machineId, createBy } = db().machines.find(one => !one.affiliatedCompany)!
  const farmer = phoneOf('farmer')
  await farmer('POST sys/storeWatchSheet/add', { concernType: 3, concernId: createBy })
  expect(await farmer(machineDetail, { machineId })).toMatchObject([{ followStatus: 1, numberFollowers: 1 }])
})

it('a favourite product is saved for one user only', async () => {
  const { id: agrId } = db().supplies.find(one => one.affiliatedCompany)!
  const [farmer, worker] = [phoneOf('farmer'), phoneOf('worker')]
  await farmer('POST agrMaterial/agrMaterialCollect/add', { agrId, agrType: 1 })
  // Saving a product must not follow its shop, hence FollowState 0. In collectState, 1 is expected
  // for the user who saved it and 2 for anyone else.
  expect(await farmer(supplyDetail, { associationNumber: agrId })).toMatchObject({ collectState: 1, FollowState: 0 })
  expect(await worker(supplyDetail, { associationNumber: agrId })).toMatchObject({ collectState: 2 })
  await farmer('POST agrMaterial/agrMaterialCollect/removeByUserId', { agrId })
  expect(await farmer(supplyDetail, { associationNumber: agrId })).toMatchObject({ collectState: 2 })
})

it('everybody sees how many likes and favourites an article has, and users see their own', async () => {
  const { id, createBy: author } = db().news[0]!
  // Empties the seeded marks, so that the exact totals below come from this test alone.
  Object.assign(db(), { likes: [], favourites: [] })
  const [farmer, visitor] = [phoneOf('farmer'), phone()]
  const own = (ask: typeof farmer) =>
    ask('GET information_collection/informationCollection/queryIsCollectOrIsFollowOrIsLike', { informationNumber: id, followPeopleId: author })
  // One request undoes three kinds of mark, and likeStatus picks which: Y the like, N the
  // favourite, anything else the follow.
  const undo = (likeStatus: string) =>
    farmer('DELETE information_collection/informationCollection/deleteCollectOrFollowOrLike', { informationNumber: id, followPeopleId: author, likeStatus })

  // The farmer likes the article twice but counts once; with the worker that makes the likeCount
  // of 2.
  for (const ask of [farmer, farmer, phoneOf('worker')]) await ask('POST informationlikes/informationLikes/add', { likeType: 1, likeAssociation: id })
  await farmer('POST information_collection/informationCollection/add', { informationNumber: id, type: '1' })
  await farmer('POST newsinformationfollow/newsInformationFollow/add', { followPeopleId: author })
  expect(await visitor('GET news_information/newsInformation/queryShareLikeCommentCollect', { newsId: id }))
    .toEqual({ sharingCount: 0, likeCount: 2, collectionCount: 1 })
  expect(await own(farmer)).toEqual({ collectStatus: true, likeStatus: true, followStatus: true })
  expect(await own(visitor)).toEqual({ collectStatus: false, likeStatus: false, followStatus: false })

  // After each undo the other marks are read again, which shows that just one kind was removed.
  await undo('Y')
  expect(await own(farmer)).toEqual({ collectStatus: true, likeStatus: false, followStatus: true })
  await undo('N')
  expect(await own(farmer)).toEqual({ collectStatus: false, likeStatus: false, followStatus: true })
  await undo('')
  expect(await own(farmer)).toEqual({ collectStatus: false, likeStatus: false, followStatus: false })
})

it('the browsing history has the latest record first', async () => {
  const [first, second] = db().machines
  const farmer = phoneOf('farmer')
  // Opening the first machine again moves its record to the front instead of adding a third.
  for (const { id } of [first!, second!, first!]) await farmer(machineDetail, { machineId: id, browseType: 4 })
  // Neither this product view, sent without a browseType, nor the visitor's view below may leave a
  // record.
  await farmer(supplyDetail, { associationNumber: db().supplies[0]!.id })
  await phone()(machineDetail, { machineId: second!.id, browseType: 4 })
  expect(db().footprints.map(one => [one.createBy, one.id])).toEqual([first, second].map(one => [people.farmer.id, one!.id]))
})

it('a hire and a farm work count once they are confirmed', async () => {
  // Both records are one step before confirmation, so the test can confirm them by setting the
  // state directly.
  const hire = db().hireOrders.find(one => one.orderStatus === HireState.done)!
  const work = db().enrolments.find(one => one.workingCondition === EnrolmentState.finished)!
  const ask = phone()
  const tasks = async () => [
    (await ask(machineDetail, { machineId: hire.machineryId }))[0].taskNumber,
    (await ask(workerList)).farmPeoplePublicList.find((one: { createBy: string }) => one.createBy === work.workerNumber).number,
  ]
  const before = await tasks()
  hire.orderStatus = HireState.confirmed
  work.workingCondition = EnrolmentState.confirmed
  // The counts must follow the stored states at once, with no request in between: a before of [3,
  // 5] has to become [4, 6].
  expect(await tasks()).toEqual(before.map(one => one + 1))
})
