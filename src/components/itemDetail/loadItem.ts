import { mechanization } from '@/api/machinery'
import { informationDetail } from '@/api/order'
import { FootprintKind } from '@/domain/mark'
import { me } from '@/store/me'

/** Loads a product with its specifications, its ratings and other products of its shop. Undefined if it no longer exists. */
export async function loadProduct(id: string) {
  const { agriculturalMaterialsDetails: product, ...rest } = await informationDetail({ associationNumber: id, browseType: FootprintKind.supply, createBy: me.id })
  return product && { product, ...rest }
}

/** Loads a machine. Undefined if it no longer exists. */
export async function loadMachine(id: string) {
  const [machine] = await mechanization({ machineId: id, browseType: FootprintKind.machine, createBy: me.id })
  return machine
}
