import type { Variety } from '../../src/domain/variety'
import { onPublic, paged, refuse } from '../core/on'
import { fits, withIds } from '../rules/listFilter'

onPublic('GET varietydetail/varietyDetail/list', ({ data, db }) =>
  paged(withIds(db.varieties, data.ids).filter(one => one.approvedName.includes(data.approvedName ?? '')), data))

const namesOf = (varieties: Variety[]) => [...new Set(varieties.map(one => one.cropVariety))]

onPublic('GET varietydetail/varietyDetail/getTypes', ({ db }) => namesOf(db.varieties))

/** Whether a year is in a range such as "2000-2010" (inclusive). A side without a year is open: "更早-2000", "2020-至今", "2015-". */
function isWithin(date: string, year: string) {
  const [from = '', to = ''] = date.split('-').map(one => /\d{4}/.exec(one)?.[0])
  return (!from || year >= from) && (!to || year <= to)
}

onPublic('GET varietydetail/varietyDetail/getList', ({ data, db }) => {
  const { date = '', exitNot, geneticallyModified, cropVariety, varietyType, approvedName = '' } = data
  return paged(db.varieties.filter(one =>
    fits(one.exitNot, exitNot) && fits(one.geneticallyModified, geneticallyModified) && fits(one.cropVariety, cropVariety) && fits(one.varietyType, varietyType)
    && isWithin(date, one.approvalYear) && (one.approvedName.includes(approvedName) || one.approvalId.includes(approvedName))), data).records
})

onPublic('GET varietydetail/varietyDetail/queryById', ({ data, db }) => db.varieties.find(one => one.id === data.id) ?? refuse('没有找到这个品种'))

// Some pages load the varieties from other paths
onPublic('GET varietydetail/varietyDetail/CropCarietyClassification', ({ db }) => namesOf(db.varieties).map((cropVariety, index) => ({ cropVariety, num: index + 1 })))
onPublic('GET varietydetail/varietyDetail/selectApprovedNameList', ({ data, db }) =>
  db.varieties.filter(one => fits(one.cropVariety, data.cropVariety)).map(({ id, approvedName }) => ({ id, approvedName })))
