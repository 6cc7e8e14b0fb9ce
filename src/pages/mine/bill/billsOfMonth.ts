import { AccountList } from '@/api/payment'
import type { Bill } from '@/domain/bill'
import { recordsOf } from '@/kit/records'
import { me } from '@/store/me'

/** All bills of the user in a month such as "2026-12": the private ones and those of the company. */
export async function billsOfMonth(payTime: string): Promise<Bill[]> {
  const lists = await Promise.all((['person', 'company'] as const).map(role =>
    AccountList({ createBy: me.id, income: '', payOut: '', payTime, payRole: role, collectionRole: role })))
  return lists.flatMap(list => recordsOf<Bill>(list))
}
