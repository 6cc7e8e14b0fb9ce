import { mechanization } from '@/api/machinery'
import { informationDetail } from '@/api/order'
import { FootprintKind } from '@/domain/mark'
import { me } from '@/store/me'


/** A product with its forms, its reviews and what else its shop sells; nothing when it is gone. */
export async function askSupply(id: string) {
  const { agriculturalMaterialsDetails: one, ...rest } = await informationDetail({ associationNumber: id, browseType: FootprintKind.supply, createBy: me.id })
  return one && { one, ...rest }
}

/** A machine; nothing when it is gone. */
export async function askMachine(id: string) {
  const [one] = await mechanization({ machineId: id, browseType: FootprintKind.machine, createBy: me.id })
  return one
}
