import { getAgriculturalMaterialInformationById } from '@/api/merchantSupply'
import type { Specification } from '@/domain/supply'
import { recordsOf } from '@/utils/records'

/** Filter of the product list. For sales and prices, the server takes the lower bound as `end…` and the upper bound as `begin…`. */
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

/** Loads a product with its specifications; undefined if it is gone. */
export async function loadProduct(id: string) {
  const { agriculturalMaterialsDetails: product, agriculturalMaterialSpecifications } = await getAgriculturalMaterialInformationById({ associationNumber: id })
  return product && { product, specifications: recordsOf<Specification>(agriculturalMaterialSpecifications) }
}
