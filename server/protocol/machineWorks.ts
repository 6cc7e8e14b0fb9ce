import { protocol } from '../core/protocol'

const works = 'agriculturalmachineryinformation/agriculturalMachineryOperation'

const demand = `id createBy cropTypeName machineTypeName operationArea operationUnitPrice operationStartTime operationEndTime operationAddress massifName
  remark distance pageView realName phone avatar`

protocol({
  [`GET ${works}/queryMachineOperationList`]: { takes: 'createBy queryType isSelf', answers: demand },
  [`GET ${works}/queryMachineOperationDetail`]: { takes: 'id', answers: demand },
  [`POST ${works}/add`]: {
    takes: 'cropType machineryType operationArea operationUnitPrice operationStartTime operationAddress latitude longitude remark massifDistribution',
  },
  [`DELETE ${works}/delete`]: { takes: 'id' },
})
