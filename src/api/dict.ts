import { get } from '@/utils/operation'

export const getDictByCode = (dictCode: string) => get('sys/dict/getDictByCode')({ dictCode })
