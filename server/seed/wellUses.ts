import dayjs from 'dayjs'
import { multiply } from '../../src/domain/money'
import { FeeState, type WellUse } from '../../src/domain/wellUse'
import { hashPassword } from '../core/secret'
import { deletedWithAccount } from '../core/closing'
import { newId, seed, stamp } from '../core/database'
import { people } from './users'

/** A user who is responsible for a well. */
interface StoredKeeper {
  responsibleId: string
  wellId: string
  userId: string
  /** salted hash of the well's password, empty until the first use */
  password: string
  electricityPrices: string
}

/** One use of a well. `closureTime` is empty while the pump runs. */
export interface StoredUse extends Omit<WellUse, 'durationString'> {
  wellId: string
}

declare module '../core/database' {
  interface Database {
    wellKeepers: StoredKeeper[]
    /** the newest first */
    wellUses: StoredUse[]
  }
}

seed('wellKeepers', ({ irrigationDevices }) => [0, 4].map(index => ({
  responsibleId: newId(),
  wellId: irrigationDevices[index]!.id,
  userId: people.driver.id,
  ...(index ? { password: hashPassword('2468'), electricityPrices: '0.65' } : { password: '', electricityPrices: '' }),
})))

const { paid, due } = FeeState

seed('wellUses', ({ irrigationDevices }) => ([
  ['王有田', 2, 95, due], ['钱秀兰', 3, 40, due], ['王有田', 9, 130, paid], ['刘长河', 12, 75, paid], ['钱秀兰', 16, 55, paid], ['王有田', 23, 110, paid],
] as const).map(([userName, days, minutes, payFees]): StoredUse => {
  const start = dayjs().subtract(days, 'day').startOf('hour')
  const end = start.add(minutes, 'minute')
  const electricity = minutes * 0.18
  return {
    id: newId(), wellId: irrigationDevices[4]!.id, userName, openTime: stamp(start), closureTime: stamp(end),
    electricity: multiply(electricity, 1), water: multiply(minutes, 0.62), electricityPrices: 0.65, totalPrice: multiply(electricity, 0.65),
    payFees, payFeesTime: payFees === paid ? stamp(end.add(1, 'day')) : undefined,
  }
}))
deletedWithAccount('wellKeepers', 'userId')
