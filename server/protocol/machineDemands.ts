import { protocol } from '../core/protocol'

const demands = 'agriculturalmachineryinformation/agriculturalMachineryOperation'

const demand = `id createBy cropTypeName machineTypeName operationArea operationUnitPrice operationStartTime operationEndTime operationAddress massifName
  remark distance pageView realName phone avatar`

protocol(`GET ${demands}/queryMachineOperationList`, { takes: 'createBy queryType isSelf', answers: demand })
protocol(`GET ${demands}/queryMachineOperationDetail`, { takes: 'id', answers: demand })
protocol(`POST ${demands}/add`, {
  takes: 'cropType machineryType operationArea operationUnitPrice operationStartTime operationAddress latitude longitude remark massifDistribution',
})
protocol(`DELETE ${demands}/delete`, { takes: 'id' })
