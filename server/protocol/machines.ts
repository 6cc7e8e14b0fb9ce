import { protocol } from '../core/protocol'
import { listFilter } from './lists'

const machines = 'agriculturalmachineryinformation/agriculturalMachineryInformation'

/** What the forms of owners and operators send. */
const form = `machineryName machineSort machineType brand hostPicture workPhoto machineVideo rentalUnitPrice workEfficiency services serviceRadius
  applicationEnvironment applicableStage applicableObjects requirements model mechanicalNumber machineSize engineModel engineSize
  machineryLatitude machineryLongitude onState`
export const machine = `id ${form} rentalRequirements chineseAddress createBy affiliatedCompany sysOrgCode carryingGoods recommend` as const
export const seller = 'userId realName avatar companyId businessLicenseName enterpriseLogo numberFollowers'
const row = `different machineryId hostPicture workPhoto affiliatedCompany machineryName rentalRequirementName machineTypeName cropName rentalUnitPrice
  serviceValue taskNumber pageView chineseAddress countyDistrict rentalRequire_dictText workEfficiency machineryLatitude machineryLongitude`

protocol(`POST ${machines}/queryFarmMachineryListApp`, { takes: `${listFilter} affiliation createBy`, answers: row })
protocol(`GET ${machines}/getAgriculturalByUserId`, { takes: 'userId onState', answers: row })
protocol(`POST ${machines}/queryFarmMachineListDetail`, {
  takes: 'machineId browseType createBy',
  answers: `${machine} ${seller} contactPhone contactWechat followStatus licenseStatus taskNumber evaluationScore registeredAddress productStatus
    machineTypeText applicationEnvironmentText`,
})
protocol(`GET ${machines}/agrMachinePositionInfo`, {
  answers: `name value machineryName brand machineType workEfficiency applicableObjects rentalRequire rentalUnitPrice machineryLongitude machineryLatitude`,
})

protocol(`GET ${machines}/AgriculturalMachineryList`, { answers: 'id hostPicture machineryName onState number rentalUnitPrice' })
protocol(`GET ${machines}/queryById`, { takes: 'id', answers: machine })
protocol(`POST ${machines}/add`, { takes: form })
protocol(`POST ${machines}/edit`, { takes: `id ${form}` })
protocol(`DELETE ${machines}/delete`, { takes: 'id' })

protocol(`GET ${machines}/list`, {
  takes: 'machineryName recommend onState affiliatedCompany applicableStage applicationEnvironment machineSort',
  answers: 'id hostPicture machineryName taskNumber rentalUnitPrice onState',
})
protocol('POST merchant/agriculturalMachineryInformation/edit', { takes: machine })
protocol('DELETE merchant/agriculturalMachineryInformation/delete', { takes: 'id' })
