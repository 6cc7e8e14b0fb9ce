import { getAgriculturalMaterialInformationById } from '@/api/merchantSupply'
import type { SupplyFilter } from '@/domain/managedSupply'
import type { Specification } from '@/domain/supply'
import { recordsOf } from '@/kit/records'

/** Form of the product list's filter. Empty fields don't filter. */
export type ProductQuery = Required<Omit<SupplyFilter, 'productStatus'>>
export const emptyQuery = (): ProductQuery => ({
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

/** Loads a product with its specifications; undefined if it is gone. */
export async function loadProduct(id: string) {
  const { agriculturalMaterialsDetails: product, agriculturalMaterialSpecifications } = await getAgriculturalMaterialInformationById({ associationNumber: id })
  return product && { product, specifications: recordsOf<Specification>(agriculturalMaterialSpecifications) }
}
