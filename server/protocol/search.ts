import { protocol } from '../core/protocol'
import { machineCard, supplyCard, workCard, workerCard } from './lists'

const shop = `id companyId enterpriseLogo operatingName recommendingCommodities commodityId agriculturalMaterialsPhoto commodityPrice`

protocol('GET homePage/queryComprehensiveList', { takes: 'searchTerm userId', answers: `different ${workerCard} ${workCard} ${machineCard} ${supplyCard} ${shop}` })
protocol('GET homePage/SearchStore', { takes: 'searchTerm', answers: `different ${shop}` })
protocol('POST searchterm/searchRecord/add', { takes: 'searchTerm createBy' })
protocol('GET searchterm/searchRecord/getRecentSearchesList', { takes: 'createBy', answers: 'searchTerm' })
protocol('DELETE searchterm/searchRecord/deleteByUserId', {})
protocol('GET nmhzfarmwork/zidiFarmWork/queryFarmWorkClassifyCodeApp', { answers: 'itemText itemValue' })
