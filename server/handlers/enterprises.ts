/*
 * Answers queries about enterprises, their supplies and the grades of each kind. An unknown
 * enterprise is refused, whereas an unknown kind of grade gives an empty list.
 */
import { onPublic, paged, refuse } from '../core/on'
import type { Database } from '../core/database'
import { toEnterprise } from '../rules/shops'
import { findSupplies } from '../rules/supplies'

onPublic('GET enterpriseinformation/enterpriseInformation/queryById', ({ data, db }) =>
  toEnterprise(db, db.enterprises.find(one => one.id === data.id) ?? refuse('没有找到这家企业')))

const gradesOf = (db: Database, kind: unknown) => db.grades.get(Number(kind)) ?? []

onPublic('GET hierarchicalsystem/hierarchicalSystem/list', ({ data, db }) => paged(gradesOf(db, data.gradeType)))

// Needs grades in ascending order of their minimum. With minimums of 0, 10 and 50, a count of 20
// gets the grade at 10; a count below them all gets an empty object.
onPublic('GET hierarchicalsystem/hierarchicalSystem/queryGradeByCount', ({ data, db }) =>
  gradesOf(db, data.gradeType).findLast(one => Number(data.count) >= one.minimumRequirements) ?? {})

onPublic('GET agricultural_material_information/agriculturalMaterialInformation/querySupplyResourceByEnterpriseId', ({ data, db }) =>
  findSupplies(db, { affiliatedCompany: data.enterpriseId || 'none' }).map(one => ({ ...one, agriculturalMaterialTypeText: one.itemText })))
