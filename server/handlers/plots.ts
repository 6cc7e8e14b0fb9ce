import { type Plot, plotCrop, type PlotForm } from '../../src/domain/plot'
import { newId, stamp, type Database } from '../core/database'
import type { Received } from '../core/data'
import { on, paged, refuse } from '../core/on'
import { metres } from '../seed/areas'
import { pointAt } from '../seed/places'
import type { User } from '../seed/users'

const plots = 'parcelinformation/parcelInformation'

on(`GET ${plots}/list`, ({ data, user, db }) =>
  paged(db.plots.filter(one => one.createBy === user.id).map(one => ({ ...one, cropType_dictText: plotCrop(one.cropType) })), data))

/**
 * The plot's fields from the form, which sends position and outline only if they are new. Without them the old ones stay, unless the new
 * address is far from the old one.
 */
function readForm(data: Received<PlotForm>, before?: Plot): Omit<Plot, 'id' | 'createBy' | 'sysOrgCode'> {
  const chineseAddress = String(data.chineseAddress ?? '').trim() || refuse('请输入地址')
  const place = pointAt(chineseAddress)
  const placeBefore = pointAt(before?.chineseAddress)
  // Up to 1 km it may be the same place in other words
  const known = place && placeBefore && metres(place, placeBefore) > 1000 ? undefined : before
  return {
    parcelName: String(data.parcelName ?? '').trim() || refuse('请输入地块名称'),
    chineseAddress,
    plotLongitude: Number(data.plotLongitude) || known?.plotLongitude || place?.[0] || '',
    plotLatitude: Number(data.plotLatitude) || known?.plotLatitude || place?.[1] || '',
    plotSize: Math.max(1, Number(data.plotSize) || 1),
    cropType: plotCrop(data.cropType) ? String(data.cropType) : refuse('请选择作物'),
    polygon: data.polygon ? String(data.polygon) : known?.polygon ?? null,
  }
}

on(`POST ${plots}/add`, ({ data, user, db }) => {
  db.plots.unshift({ ...readForm(data), id: newId(), createBy: user.id, sysOrgCode: String(data.sysOrgCode ?? ''), createTime: stamp() })
})

const ownPlot = (db: Database, user: User, id: unknown) => db.plots.find(one => one.id === String(id) && one.createBy === user.id)

on(`POST ${plots}/edit`, ({ data, user, db }) => {
  const plot = ownPlot(db, user, data.id) ?? refuse('没有找到这个地块')
  Object.assign(plot, readForm(data, plot))
})

// Succeeds also if the plot is deleted already
on(`DELETE ${plots}/delete`, ({ data, user, db }) => {
  const plot = ownPlot(db, user, data.id)
  db.plots = db.plots.filter(one => one !== plot)
})
