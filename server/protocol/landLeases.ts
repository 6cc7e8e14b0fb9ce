import { protocol } from '../core/protocol'

const form = 'mapLongitude mapLatitude landLeaseContent chineseAddress'
const lease = `id title ${form} landArea landType transferType leasePrice leaseYears landIntroduction isRelease createBy createTime` as const

protocol('POST landLease/landLease/queryLandLeasePageList', { takes: 'landType transferType', answers: lease })
protocol('GET landLease/landLease/queryLandLeaseList', { answers: lease })
protocol('GET landLease/landLease/queryById', { takes: 'id', answers: lease })
protocol('GET landLease/landLease/userById', {
  takes: 'userId', answers: 'PublisherInfo id realname avatar phone TaskNumberAvgScore taskNumber',
})
protocol('POST landLease/landLease/saveLandLease', { takes: form })
protocol('POST landLease/landLease/edit', { takes: 'id isRelease' })
protocol('DELETE landLease/landLease/delete', { takes: 'id' })
