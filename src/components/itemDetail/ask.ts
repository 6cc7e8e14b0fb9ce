import { mechanization } from '@/api/machinery'
import { informationDetail } from '@/api/order'
import { storage } from '@/kit'

/** A product with its forms, its reviews and what else its shop sells; nothing when it is gone. */
export async function askSupply(id: string) {
  const { agriculturalMaterialsDetails: one, ...rest } = await informationDetail({ associationNumber: id, browseType: 5, createBy: storage.get('userid') })
  return one && { one, ...rest }
}

/** A machine; nothing when it is gone. */
export async function askMachine(id: string) {
  const [one] = await mechanization({ machineId: id, browseType: 4, createBy: storage.get('userid') })
  return one
}
