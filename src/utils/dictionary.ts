import { dictionaryValues as workerChoices } from '@/api/user'
import type { DictionaryCode, LabelledItem } from '@/domain/dictionary'
import { storage } from '@/kit'
import { get, getMany } from './operation'

/** Loads the two dictionaries that many pages read from the storage. */
export async function loadStartDictionaries() {
  const { industry = [], job_type = [] } = await workerChoices()
  storage.set('industry', industry)
  storage.set('job_type', job_type)
}

/** Returns a dictionary by its code. It is loaded once and then kept in the storage. */
export async function getDictionary(code: DictionaryCode): Promise<LabelledItem[]> {
  const kept = storage.get(code)
  if (kept) return kept
  const items = await get('sys/common/getDictItems')({ key: code })
  if (!Array.isArray(items)) return []
  storage.set(code, items)
  return items
}

/** Returns the top level of a category tree, or the children of the node `pid`. */
export const classificationDictionary = getMany('merchant/category/loadTreeData')

/** Returns the names of categories by their ids. */
export const loadTreeData = getMany('sys/category/loadDictItem')
