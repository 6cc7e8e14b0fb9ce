import { protocol } from '../core/protocol'

const worker = `createBy lookFarmPeopleId avatar realName receiveOrderPrice sex ageRange receiveOrderRequirement industryName number
  workAddress pageView`
const work = `farmWorkId workId anew workTitle workDetails workQuotation lowestPrice workloadUnit industryRequired chineseAddress
  createTime releaseTime avatar contactName`
const machine = `machineryId id hostPicture affiliatedCompany machineryName rentalRequirementName machineTypeName cropName
  rentalUnitPrice serviceValue taskNumber chineseAddress pageView`
const supply = `materialId agriculturalMaterialsPhoto labelName agriculturalMaterialName serviceValue agriculturalMaterialPrice itemText
  originalPrice yearEmployment businessLicenseName pageView`
const shop = `id companyId enterpriseLogo operatingName recommendingCommodities commodityId agriculturalMaterialsPhoto commodityPrice`

protocol({
  'GET homePage/queryComprehensiveList': { takes: 'searchTerm userId', answers: `different ${worker} ${work} ${machine} ${supply} ${shop}` },
  'GET homePage/SearchStore': { takes: 'searchTerm', answers: `different ${shop}` },
  'POST searchterm/searchRecord/add': { takes: 'searchTerm createBy' },
  'GET searchterm/searchRecord/getRecentSearchesList': { takes: 'createBy', answers: 'searchTerm' },
  'DELETE searchterm/searchRecord/deleteByUserId': {},
  'GET nmhzfarmwork/zidiFarmWork/queryFarmWorkClassifyCodeApp': { answers: 'itemText itemValue' },
})
