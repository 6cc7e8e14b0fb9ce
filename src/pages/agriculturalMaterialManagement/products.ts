import { getAgriculturalMaterialInformationById } from '@/api/merchantSupply'
import type { Specification } from '@/domain/supply'
import { recordsOf } from '@/utils/records'

/** By what a list of products is narrowed. The server takes the lower bounds as `end…` and the upper ones as `begin…`. */
export const emptyQuery = () => ({
  ids: '',
  agriculturalMaterialName: '',
  endSales: '',
  beginSales: '',
  endPrice: '',
  beginPrice: '',
  beginCreateTime: '',
  endCreateTime: '',
  agriculturalMaterialType: '',
  affiliatedCompany: '',
})
export type ProductQuery = ReturnType<typeof emptyQuery>

/** A product as it stands now, with its forms; nothing when it is gone. */
export async function askProduct(id: string) {
  const { agriculturalMaterialsDetails: one, agriculturalMaterialSpecifications } = await getAgriculturalMaterialInformationById({ associationNumber: id })
  return one && { one, forms: recordsOf<Specification>(agriculturalMaterialSpecifications) }
}
