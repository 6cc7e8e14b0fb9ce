import type { DictionaryEntry } from '@/domain/dictionary'
import { getMany } from '@/utils/operation'

export const getDictByCode = (dictCode: string) => getMany<DictionaryEntry>('sys/dict/getDictByCode')({ dictCode })
