import { onOpen } from '../core/on'
import { stamp } from '../core/village'

onOpen('GET sys/loadPageTable/queryByDate', ({ db }) => db.splash)

onOpen('GET system/appFunctionalModule/getListByState', ({ db }) => db.modules)
onOpen('GET system/bannerOutside/getListByStatues', ({ db }) => db.banners)
onOpen('GET searchterm/searchRecord/getHotWords', ({ db }) => db.hotWords)
onOpen('GET merchant/appVersionRecord/getAppPackageByType', ({ db }) => db.appPackages.at(-1))

onOpen('POST sys/userBehaviorMonitoring/add', ({ data, user, db }) => {
  db.visits.push({ userId: user?.id ?? '', moduleName: String(data.moduleName ?? ''), operation: Number(data.operation), createTime: stamp() })
})
