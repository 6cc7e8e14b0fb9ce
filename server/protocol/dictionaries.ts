import { protocol } from '../core/protocol'

/** A node of a category tree. */
const node = 'key title value picture guideDiagram sysCategoryList'

protocol({
  'GET merchant/category/loadTreeData': { takes: 'pcode pid', answers: node },
  'GET sys/category/loadTreeData': { takes: 'pcode pid condition async', answers: node },
  'GET sys/category/loadTreeRoot': { takes: 'pcode async', answers: node },
  'GET sys/category/loadTreeChildren': { takes: 'pid', answers: node },
  'GET sys/category/loadDictItem': { takes: 'ids' },
  'GET sys/category/loadOne': { takes: 'field val', answers: `${node} name` },

  'GET sys/areaCode/CityLevelCities': { answers: 'approvedName' },
  'GET sys/areaCode/queryByName': { takes: 'approvedName', answers: 'approvedName' },
  'POST receiving_address/receivingAddress/addMapHistory': { takes: 'createBy name' },
  'GET receiving_address/receivingAddress/queryMapHistoryByUserId': { takes: 'createBy', answers: 'name' },

  'GET nmhzfarmpeople/zidiFarmPeople/dictionaryValues': { answers: 'industry job_type value text' },
  'GET sys/common/getDictItems': { takes: 'key', answers: 'value text label' },
  'GET sys/dict/getDictByCode': { takes: 'dictCode', answers: 'id itemValue itemText description' },
  'GET sys/common/getDictValueByCodeAndText': { takes: 'code codeText' },

  'POST sys/common/upload': { takes: 'file isup key' },
  'POST merchant/common/upload': { takes: 'file isup key' },
})
