import { mechanization } from '@/api/machinery'
import { informationDetail } from '@/api/order'
import { FootprintKind } from '@/domain/mark'
import { storage } from '@/kit'

/** A product with its forms, its reviews and what else its shop sells; nothing when it is gone. */
export async function askSupply(id: string) {
  const { agriculturalMaterialsDetails: one, ...rest } = await informationDetail({ associationNumber: id, browseType: FootprintKind.supply, createBy: storage.get('userid') })
  return one && { one, ...rest }
}

/** A machine; nothing when it is gone. */
export async function askMachine(id: string) {
  const [one] = await mechanization({ machineId: id, browseType: FootprintKind.machine, createBy: storage.get('userid') })
  return one
}
