import { protocol } from '../core/protocol'

const plot = 'id parcelName chineseAddress plotLongitude plotLatitude plotSize cropType polygon createBy sysOrgCode createTime'
const form = `${plot} updateBy updateTime` as const

protocol('GET parcelinformation/parcelInformation/list', { takes: 'createBy', answers: `${plot} cropType_dictText` })
protocol('POST parcelinformation/parcelInformation/add', { takes: form })
protocol('POST parcelinformation/parcelInformation/edit', { takes: form })
protocol('DELETE parcelinformation/parcelInformation/delete', { takes: 'id' })
