/*
 * Reads the entries of one dictionary, given its bare code.
 */
import { getMany } from '@/utils/operation'

export const getDictByCode = (dictCode: string) => getMany('sys/dict/getDictByCode')({ dictCode })
