import type { OfferedSupply } from '../../src/domain/hireOrder'
import { SupplyState } from '../../src/domain/supply'
import { onOpen } from '../core/on'
import type { Village } from '../core/village'
import { wantedIds } from '../rules/listFilter'

/** What a machine brings along by these ids, each product in all its forms; what is no longer sold stays at home. */
export function suppliesWith(db: Village, ids: unknown): OfferedSupply[] {
  const wanted = wantedIds(ids) ?? []
  return db.supplies.filter(one => wanted.includes(one.id) && one.productStatus === SupplyState.onSale).map(one => ({
    ...one,
    agriculturalMaterialSpecificationsList: db.specifications.filter(form => form.agriculturalMeansProduction === one.id),
  }))
}

onOpen('GET agricultural_material_information/agriculturalMaterialInformation/selectListByIds', ({ data, db }) => suppliesWith(db, data.ids))
