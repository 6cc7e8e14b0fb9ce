import { protocol } from '../core/protocol'
import { machineCard, supplyCard, workCard, workerCard } from './lists'

const shop = `id companyId enterpriseLogo operatingName recommendingCommodities commodityId agriculturalMaterialsPhoto commodityPrice`

protocol({
  'GET homePage/queryComprehensiveList': { takes: 'searchTerm userId', answers: `different ${workerCard} ${workCard} ${machineCard} ${supplyCard} ${shop}` },
  'GET homePage/SearchStore': { takes: 'searchTerm', answers: `different ${shop}` },
  'POST searchterm/searchRecord/add': { takes: 'searchTerm createBy' },
  'GET searchterm/searchRecord/getRecentSearchesList': { takes: 'createBy', answers: 'searchTerm' },
  'DELETE searchterm/searchRecord/deleteByUserId': {},
  'GET nmhzfarmwork/zidiFarmWork/queryFarmWorkClassifyCodeApp': { answers: 'itemText itemValue' },
})
