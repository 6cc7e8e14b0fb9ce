import { protocol } from '../core/protocol'

const plot = `id parcelName chineseAddress plotLongitude plotLatitude plotSize cropType polygon createBy sysOrgCode
  createTime updateBy updateTime`

protocol({
  'GET parcelinformation/parcelInformation/list': { takes: 'createBy sysOrgCode', answers: `${plot} cropType_dictText` },
  'POST parcelinformation/parcelInformation/add': { takes: plot },
  'POST parcelinformation/parcelInformation/edit': { takes: plot },
  'DELETE parcelinformation/parcelInformation/delete': { takes: 'id' },
})
