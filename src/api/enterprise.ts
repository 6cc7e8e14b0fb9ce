import { get, getMany } from '@/utils/operation'

/** `gradeType` is an `EnterpriseKind`. */
export const all = get('hierarchicalsystem/hierarchicalSystem/list')
/** The public data of one enterprise. */
export const companies = get('enterpriseinformation/enterpriseInformation/queryById')
/** Returns the grade that an enterprise has with `count` tasks. */
export const rank = get('hierarchicalsystem/hierarchicalSystem/queryGradeByCount')
export const supply = getMany('agricultural_material_information/agriculturalMaterialInformation/querySupplyResourceByEnterpriseId')
