/*
 * Gives the app its start data straight from the database, also to visitors, and records visits.
 */
import { onPublic } from '../core/on'
import { stamp } from '../core/database'

onPublic('GET sys/loadPageTable/queryByDate', ({ db }) => db.splash)

onPublic('GET system/appFunctionalModule/getListByState', ({ db }) => db.modules)
onPublic('GET system/bannerOutside/getListByStatues', ({ db }) => db.banners)
onPublic('GET searchterm/searchRecord/getHotWords', ({ db }) => db.hotWords)
// The last entry is the answer, so a newer package must be added at the end.
onPublic('GET merchant/appVersionRecord/getAppPackageByType', ({ db }) => db.appPackages.at(-1))

onPublic('POST sys/userBehaviorMonitoring/add', ({ data, user, db }) => {
  // A visitor's visit has an empty user id.
  db.visits.push({ userId: user?.id ?? '', moduleName: String(data.moduleName ?? ''), operation: Number(data.operation), createTime: stamp() })
})
