import { on, onPublic, paged, refuse } from '../core/on'
import { newId, stamp } from '../core/database'

onPublic('GET logistics/sysLogisticsServices/list', ({ db }) => paged(db.parcelQuestions, { pageSize: db.parcelQuestions.length }))

on('POST logistics/logisticsReporting/add', ({ data, user, db }) => {
  const { value } = db.dictionaries.logistics_reporting_type!.find(one => one.value === String(data.reportingType)) ?? refuse('请选择原因')
  db.parcelComplaints.unshift({ id: newId(), reportingType: value, createBy: user.id, createTime: stamp() })
})

// Only the logged-in user's complaints; the id in the data is ignored
on('GET logistics/logisticsReporting/list', ({ data, user, db }) => {
  const reasons = db.dictionaries.logistics_reporting_type!
  return paged(db.parcelComplaints.filter(one => one.createBy === user.id).map(({ id, reportingType, createTime }) => ({
    id, reportingType, reportingType_dictText: reasons.find(one => one.value === reportingType)?.text, dateTime: createTime,
  })), data)
})
