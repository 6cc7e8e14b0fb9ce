/*
 * Declares the requests for lookup data: category trees, cities, dictionary entries and places a
 * user has searched on the map. It also holds the two upload requests. The four tree requests
 * share `node`, whose `sysCategoryList` stands in the same flat list as the node's own names.
 */
import { protocol } from '../core/protocol'

/** A node of a category tree. */
const node = 'key title value picture guideDiagram sysCategoryList'

protocol('GET merchant/category/loadTreeData', { takes: 'pcode pid', answers: node })
protocol('GET sys/category/loadTreeData', { takes: 'pcode pid condition async', answers: node })
protocol('GET sys/category/loadTreeRoot', { takes: 'pcode async', answers: node })
// Takes just the parent's `pid`, whereas the two requests above also take `pcode`.
protocol('GET sys/category/loadTreeChildren', { takes: 'pid', answers: node })
protocol('GET sys/category/loadDictItem', { takes: 'ids' })
protocol('GET sys/category/loadOne', { takes: 'field val', answers: 'name' })

protocol('GET sys/areaCode/CityLevelCities', { answers: 'approvedName' })
// `approvedName` is both the search field and the name in the reply.
protocol('GET sys/areaCode/queryByName', { takes: 'approvedName', answers: 'approvedName' })
protocol('POST receiving_address/receivingAddress/addMapHistory', { takes: 'createBy name' })
protocol('GET receiving_address/receivingAddress/queryMapHistoryByUserId', { takes: 'createBy', answers: 'name' })

protocol('GET nmhzfarmpeople/zidiFarmPeople/dictionaryValues', { answers: 'industry job_type value text' })
protocol('GET sys/common/getDictItems', { takes: 'key', answers: 'value text label' })
protocol('GET sys/dict/getDictByCode', { takes: 'dictCode', answers: 'itemValue itemText description' })
protocol('GET sys/common/getDictValueByCodeAndText', { takes: 'code codeText' })

protocol('POST sys/common/upload', { takes: 'file isup key' })
// Takes the same three fields as the upload above, under the merchant path; a change to one
// usually concerns both.
protocol('POST merchant/common/upload', { takes: 'file isup key' })
