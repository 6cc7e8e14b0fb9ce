import type { Enterprise } from '@/domain/enterprise'
import { get } from '@/utils/operation'

export const all = get('hierarchicalsystem/hierarchicalSystem/list')
export const companies = get<Enterprise, { id: string }>('enterpriseinformation/enterpriseInformation/queryById')
export const rank = get('hierarchicalsystem/hierarchicalSystem/queryGradeByCount')
export const supply = get('agricultural_material_information/agriculturalMaterialInformation/querySupplyResourceByEnterpriseId')

// No page calls these
export const hierarchical = get('hierarchicalsystem/hierarchicalSystem/queryGradeByCount')
