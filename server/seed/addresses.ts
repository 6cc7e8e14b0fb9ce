/*
 * Gives the seeded people their demo addresses. A row holds the owner and the place, and the seed
 * copies the owner's id and phone into the record.
 */
import type { ReceivingAddress } from '../../src/domain/address'
import { deletedWithAccount } from '../core/closing'
import { seed, stamp } from '../core/database'
import { people } from './users'

/** Deleted addresses are kept, because orders refer to them. */
export interface StoredAddress extends ReceivingAddress {
  createTime: string
  deleted?: boolean
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    addresses: StoredAddress[]
  }
}

const rows: [owner: { id: string; name: string; phone: string }, area: string, detailedAddress: string, receiver?: string][] = [
  [people.farmer, '山东省-菏泽市-牡丹区', '青禾村东地春生家庭农场'],
  [people.farmer, '河南省-商丘市-民权县', '城关镇幸福小区3号楼', '赵小满'],
  [people.farmer, '新疆维吾尔自治区-喀什地区-莎车县', '棉花加工厂宿舍', '赵秋生'],
  [people.worker, '山东省-菏泽市-牡丹区', '青禾村中心街31号'],
  [people.shopkeeper, '山东省-菏泽市-牡丹区', '青禾村中心街12号桂芳农资店'],
]

// Without a fourth entry the owner is the receiver and `defaultAddress` is 1, otherwise 2: the
// farmer's three rows give 1, 2, 2. A second row without a receiver would give its owner two
// defaults.
seed('addresses', () => rows.map(([{ id, name, phone }, area, detailedAddress, cargoReceiver = name], index) => ({
  id: `187500000000000000${index + 1}`,
  createBy: id,
  cargoReceiver,
  contactInformation: phone,
  area,
  detailedAddress,
  defaultAddress: cargoReceiver === name ? 1 : 2,
  createTime: stamp(),
})))
deletedWithAccount('addresses')
