import { on, refuse } from '../core/on'
import { newId, stamp } from '../core/database'
import { categoryName, toMachineDemand } from '../rules/machineDemands'
import { pointAt } from '../seed/places'

const demands = 'agriculturalmachineryinformation/agriculturalMachineryOperation'

on(`GET ${demands}/queryMachineOperationList`, ({ user, db }) =>
  db.machineDemands.filter(one => one.createBy === user.id).map(one => toMachineDemand(db, one)))

on(`GET ${demands}/queryMachineOperationDetail`, ({ data, db }) =>
  toMachineDemand(db, db.machineDemands.find(one => one.id === data.id) ?? refuse('这条作业需求已经取消')))

on(`POST ${demands}/add`, ({ data, user, db }) => {
  const { cropType = '', machineryType = '', operationAddress } = data
  if (!categoryName(db, cropType)) refuse('请选择作物类型')
  if (!categoryName(db, machineryType)) refuse('请选择作业类型')
  if (!data.operationStartTime) refuse('请选择作业时间')
  if (!operationAddress) refuse('请选择作业地点')
  const [operationStartTime = '', operationEndTime = ''] = data.operationStartTime.split(',')
  // The phone sends the user's position, which may be far from the field, so the address counts first
  const [longitude, latitude] = pointAt(operationAddress) ?? [data.longitude, data.latitude]
  db.machineDemands.unshift({
    id: newId(),
    createBy: user.id,
    cropType,
    machineryType,
    operationArea: data.operationArea ?? '',
    operationUnitPrice: data.operationUnitPrice ?? '',
    operationStartTime,
    operationEndTime,
    operationAddress,
    longitude: Number(longitude) || '',
    latitude: Number(latitude) || '',
    remark: data.remark ?? '',
    massifDistribution: data.massifDistribution ?? 'connect',
    createTime: stamp(),
  })
})

// Succeeds also if the demand is deleted already
on(`DELETE ${demands}/delete`, ({ data, user, db }) => {
  db.machineDemands = db.machineDemands.filter(one => one.id !== data.id || one.createBy !== user.id)
})
