import { distributionNames, type MachineWork, type MachineWorkForm, type MachineWorkItem } from '../../src/domain/machineWork'
import { on, refuse } from '../core/on'
import { newId, stamp, type Village } from '../core/village'
import { addOnce } from '../rules/addOnce'
import { viewsOf } from '../rules/counts'
import { pointAt } from '../seed/places'

const works = 'agriculturalmachineryinformation/agriculturalMachineryOperation'

const categoryName = (db: Village, id: string) => db.categories.find(one => one.id === id)?.name ?? ''

export function toMachineWorkItem(db: Village, work: MachineWork): MachineWorkItem {
  const poster = db.users.find(one => one.id === work.createBy)
  return {
    ...work,
    cropTypeName: categoryName(db, work.cropType),
    machineTypeName: categoryName(db, work.machineryType),
    massifName: distributionNames[work.massifDistribution],
    pageView: viewsOf(db, work.id),
    realName: poster?.realname ?? '',
    phone: poster?.phone ?? '',
    avatar: poster?.avatar ?? '',
  }
}

on(`GET ${works}/queryMachineOperationList`, ({ user, db }) =>
  db.machineWorks.filter(one => one.createBy === user.id).map(one => toMachineWorkItem(db, one)))

on(`GET ${works}/queryMachineOperationDetail`, ({ data, db }) =>
  toMachineWorkItem(db, db.machineWorks.find(one => one.id === data.id) ?? refuse('这条作业需求已经取消')))

on<MachineWorkForm>(`POST ${works}/add`, ({ data, user, db }) => {
  const { cropType, machineryType, operationAddress } = data
  if (!categoryName(db, cropType)) refuse('请选择作物类型')
  if (!categoryName(db, machineryType)) refuse('请选择作业类型')
  const [operationStartTime = '', operationEndTime = ''] = data.operationStartTime.split(',')
  // The phone says where the person stands, which may be far from their land
  const [longitude, latitude] = pointAt(operationAddress) ?? [data.longitude, data.latitude]
  addOnce(db.machineWorks, {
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

// A second tap finds it gone, as the person wished
on(`DELETE ${works}/delete`, ({ data, user, db }) => {
  db.machineWorks = db.machineWorks.filter(one => one.id !== data.id || one.createBy !== user.id)
})
