import type { PayFlags } from '../../src/domain/cart'
import { seed } from '../core/village'
import { people } from './users'

declare module '../core/village' {
  interface Village {
    /** how people can be paid, by user id; who is not in here has opened no way yet */
    payChannels: Map<string, PayFlags>
  }
}

const fewer: Record<string, PayFlags> = {
  [people.operator.id]: { wxpay: 1 },
  [people.neighbour.id]: { aliPay: 1 },
  [people.worker.id]: {},
}

seed('payChannels', ({ users }) => new Map(users.map(({ id }) => [id, fewer[id] ?? { wxpay: 1, aliPay: 1 }])))
