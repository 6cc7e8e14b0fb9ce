import type { OfferedSupply } from '../../src/domain/hireOrder'
import { SupplyState } from '../../src/domain/supply'
import { onOpen } from '../core/on'
import { wantedIds } from '../lists/filter'

/** Supplies that a machine brings along, each in all its forms; those that are no longer sold stay at home. */
onOpen('GET agricultural_material_information/agriculturalMaterialInformation/selectListByIds', ({ data, db }): OfferedSupply[] => {
  const wanted = wantedIds(data.ids) ?? []
  return db.supplies.filter(one => wanted.includes(one.id) && one.productStatus === SupplyState.onSale).map(one => ({
    ...one,
    agriculturalMaterialSpecificationsList: db.specifications.filter(form => form.agriculturalMeansProduction === one.id),
  }))
})
