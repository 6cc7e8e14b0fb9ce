import { protocol } from '../core/protocol'

const form = 'mapLongitude mapLatitude landLeaseContent chineseAddress'
const lease = `id title ${form} landArea landType transferType leasePrice leaseYears landIntroduction isRelease createBy createTime`

protocol({
  'POST landLease/landLease/queryLandLeasePageList': { takes: 'landType transferType', answers: lease },
  'GET landLease/landLease/queryLandLeaseList': { answers: lease },
  'GET landLease/landLease/queryById': { takes: 'id', answers: lease },
  'GET landLease/landLease/userById': {
    takes: 'userId', answers: 'PublisherInfo id realname avatar phone TaskNumberAvgScore taskNumber',
  },
  'POST landLease/landLease/saveLandLease': { takes: form },
  'POST landLease/landLease/edit': { takes: 'id isRelease' },
  'DELETE landLease/landLease/delete': { takes: 'id' },
})
