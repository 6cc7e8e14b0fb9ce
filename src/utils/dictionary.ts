import { dictionaryValues as workerChoices } from '@/api/user'
import type { CategoryNode, DictionaryItem } from '@/domain/dictionary'
import { storage } from '@/kit'
import { get, getMany } from './operation'

/** Keeps the two dictionaries that the whole app uses. */
export async function loadStartDictionaries() {
  const { industry = [], job_type = [] } = await workerChoices()
  storage.set('industry', industry)
  storage.set('job_type', job_type)
}

/** A dictionary by its code; once read, it stays in storage under that code. */
export async function getDictionary(code: string): Promise<DictionaryItem[]> {
  const kept = storage.get<DictionaryItem[]>(code)
  if (kept) return kept
  const items = await get<unknown>('sys/common/getDictItems')({ key: code })
  if (!Array.isArray(items)) return []
  storage.set(code, items)
  return items
}

/** The top level of a category tree ({`pcode`}), or the children of a node ({`pcode`, `pid`}). */
export const classificationDictionary = getMany<CategoryNode, { pcode: string; pid?: string }>('merchant/category/loadTreeData')

/** The names of categories by their ids. */
export const loadTreeData = getMany<string, { ids: string }>('sys/category/loadDictItem')
