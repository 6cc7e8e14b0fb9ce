/*
 * Types lookups of reference data such as dictionary items, category trees and areas, together
 * with map search history and file uploads. Category trees can be walked in steps: loadTreeRoot
 * starts from a pcode, and loadTreeChildren goes down from a pid.
 */
import type { CategoryNode, DictionaryEntry, DictionaryItem, LabelledItem } from '../dictionary'
import type { AreaRecord } from '../home'

declare module '../operation' {
  // The loadTreeData keys differ by prefix: under sys every field is optional, while under
  // merchant pcode is required. `async` may be true or 'true' for loadTreeRoot but only the
  // boolean for loadTreeData. In the zidiFarmPeople answer, industry and job_type can each be
  // absent, so one being present says nothing about the other. Both uploads need a File and a key,
  // with isup fixed at 1.
  interface Operations {
    'GET sys/dict/getDictByCode': { takes: { dictCode: string }; answers: DictionaryEntry[] }
    'GET sys/areaCode/CityLevelCities': { answers: AreaRecord[] }
    'GET sys/areaCode/queryByName': { takes: AreaRecord; answers: AreaRecord[] }
    'GET sys/common/getDictItems': { takes: { key: string }; answers: LabelledItem[] }
    'GET sys/category/loadOne': { takes: { field: 'id'; val: string }; answers: { name?: string } }
    'GET sys/category/loadTreeData': { takes: { pcode?: string; pid?: string; condition?: string; async?: true }; answers: CategoryNode[] }
    'POST receiving_address/receivingAddress/addMapHistory': { takes: { createBy: string; name: string } }
    'GET receiving_address/receivingAddress/queryMapHistoryByUserId': { takes: { createBy: string }; answers: { name: string }[] }
    'GET sys/category/loadTreeRoot': { takes: { pcode: string; async: true | 'true' }; answers: CategoryNode[] }
    'GET nmhzfarmpeople/zidiFarmPeople/dictionaryValues': { answers: { industry?: DictionaryItem[]; job_type?: DictionaryItem[] } }
    'GET sys/common/getDictValueByCodeAndText': { takes: { code: string; codeText?: string }; answers: string }
    'GET merchant/category/loadTreeData': { takes: { pcode: string; pid?: string }; answers: CategoryNode[] }
    'GET sys/category/loadTreeChildren': { takes: { pid: string }; answers: CategoryNode[] }
    'GET sys/category/loadDictItem': { takes: { ids: string }; answers: string[] }
    'POST sys/common/upload': { takes: { file: File; isup: 1; key: string } }
    'POST merchant/common/upload': { takes: { file: File; isup: 1; key: string } }
  }
}
