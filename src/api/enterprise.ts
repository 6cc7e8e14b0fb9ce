import type { Enterprise } from '@/domain/enterprise'
import type { SupplyItem } from '@/domain/feedItem'
import type { Grade } from '@/domain/grade'
import { get, getMany } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

/** `gradeType` is an `EnterpriseKind`. */
export const all = get<PageResult<Grade>, { gradeType: number | string }>('hierarchicalsystem/hierarchicalSystem/list')
export const companies = get<Enterprise, { id: string }>('enterpriseinformation/enterpriseInformation/queryById')
/** Returns the grade that an enterprise has with `count` tasks. */
export const rank = get<{ gradeName?: string }, { count: string; gradeType: number }>('hierarchicalsystem/hierarchicalSystem/queryGradeByCount')
export const supply = getMany<SupplyItem & { agriculturalMaterialTypeText?: string }, { enterpriseId: string }>('agricultural_material_information/agriculturalMaterialInformation/querySupplyResourceByEnterpriseId')
