import type { MachineWorkForm } from '../../src/domain/machineWork'
import { on, refuse } from '../core/on'
import { newId, stamp } from '../core/database'
import { categoryName, toMachineWorkItem } from '../rules/machineWorks'
import { pointAt } from '../seed/places'

const works = 'agriculturalmachineryinformation/agriculturalMachineryOperation'

on(`GET ${works}/queryMachineOperationList`, ({ user, db }) =>
  db.machineWorks.filter(one => one.createBy === user.id).map(one => toMachineWorkItem(db, one)))

on(`GET ${works}/queryMachineOperationDetail`, ({ data, db }) =>
  toMachineWorkItem(db, db.machineWorks.find(one => one.id === data.id) ?? refuse('这条作业需求已经取消')))

on<MachineWorkForm>(`POST ${works}/add`, ({ data, user, db }) => {
  const { cropType, machineryType, operationAddress } = data
  if (!categoryName(db, cropType)) refuse('请选择作物类型')
  if (!categoryName(db, machineryType)) refuse('请选择作业类型')
  if (!data.operationStartTime) refuse('请选择作业时间')
  if (!operationAddress) refuse('请选择作业地点')
  const [operationStartTime = '', operationEndTime = ''] = data.operationStartTime.split(',')
  // The phone sends the user's position, which may be far from the field, so the address counts first
  const [longitude, latitude] = pointAt(operationAddress) ?? [data.longitude, data.latitude]
  db.machineWorks.unshift({
    id: newId(),
    createBy: user.id,
    cropType,
    machineryType,
    operationArea: data.operationArea,
    operationUnitPrice: data.operationUnitPrice,
    operationStartTime,
    operationEndTime,
    operationAddress,
    longitude,
    latitude,
    remark: data.remark,
    massifDistribution: data.massifDistribution,
    createTime: stamp(),
  })
})

// Succeeds also if the demand is deleted already
on(`DELETE ${works}/delete`, ({ data, user, db }) => {
  db.machineWorks = db.machineWorks.filter(one => one.id !== data.id || one.createBy !== user.id)
})
