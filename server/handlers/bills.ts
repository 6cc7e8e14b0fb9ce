import type { BillList, SettlementAccount } from '../../src/domain/bill'
import { addUp } from '../../src/domain/money'
import { on, refuse } from '../core/on'
import { newId, stamp } from '../core/database'
import { balanceOf } from '../rules/ledger'
import type { StoredBill } from '../seed/bills'
import { accountOf, isCompany } from '../seed/settleIns'

const accounts = 'paystatmentaccount/payStatmentAccount'

/** Withdrawals are neither income nor expense. */
const isIncome = ({ billStatus, payerId, owner }: StoredBill) => billStatus === 'revenue' || (billStatus === 'refund' && payerId !== owner)
const isExpense = (one: StoredBill) => one.billStatus !== 'withdrawal' && !isIncome(one)

const total = (bills: StoredBill[]) => addUp(...bills.map(one => one.collectAmount))

// The account is that of the logged-in user; the id in the data is ignored
on(`GET ${accounts}/queryBillList`, ({ data, user, db }): BillList => {
  const own = db.bills.filter(one => one.owner === user.id && one.role === data.payRole && one.createTime.startsWith(String(data.payTime ?? '')))
  const records = own.filter(one => (!data.income || isIncome(one)) && (!data.payOut || isExpense(one)))
  return { records, Income: total(records.filter(isIncome)), Expenditure: total(records.filter(isExpense)) }
})

on(`GET ${accounts}/queryBillDetails`, ({ data, user, db }) => {
  const bill = db.bills.find(one => one.id === String(data.billId) && one.owner === user.id) ?? refuse('没有找到这笔账单')
  const nameOf = (id: string) => db.users.find(one => one.id === id)?.realname ?? '已注销用户'
  const other = db.users.find(one => one.id === bill.other)
  // In a refund the payee is the one who returns the money
  const payee = bill.payerId === bill.owner ? bill.other : bill.owner
  return { avatar: other?.avatar, PayeeName: nameOf(bill.other), PayWay: bill.payWay, PayeeFullName: nameOf(payee), TransactionNo: bill.transactionNo }
})

// Each side of an order sees its own bill
on(`GET ${accounts}/queryBillDetailsByOrder`, ({ data, user, db }) =>
  db.bills.findLast(one => one.owner === user.id && one.orderId === String(data.orderId)) ?? refuse('这个订单还没有账单'))

const fen = (yuan: number) => Math.round(yuan * 100)

on('GET wechat/wechatPayOrder/checkBalanceBySubMerId', ({ user, db }) => {
  const { available, pending } = balanceOf(db, user.id)
  return { available_amount: fen(available), pending_amount: fen(pending) }
})

on('GET payMerchantManagement/payMerchantManagement/queryByUserId', ({ user, db }): SettlementAccount | undefined => {
  const { subMerId, bankName, account } = accountOf(db, user.id) ?? {}
  return subMerId ? { subMerId, bankName, account } : undefined
})

on('GET nongBankPay/subAccountBalance', ({ data, user, db }) => {
  const hasCompany = isCompany(db, user.id) || db.enterprises.some(one => one.createBy === user.id)
  return data.subMerType === 'company' && !hasCompany ? { tip: '您还没有认证企业，企业收支会记在这里' } : {}
})

on('POST wechat/withdrawalHistory/merchantRefundAmount', ({ data, user, db }) => {
  const { bankName } = accountOf(db, user.id) ?? refuse('您还没有开通收款账户，开通后才能提现')
  const amount = Number(data.amount)
  if (!Number.isInteger(amount) || amount <= 0) refuse('请输入正确的提现金额')
  if (amount > fen(balanceOf(db, user.id).available)) refuse('提现金额不可大于可提现金额')
  // Listed with the income that it comes from
  const isPrivate = amount <= fen(balanceOf(db, user.id, 'person').available)
  db.bills.unshift({
    id: newId(), owner: user.id, other: user.id, payerId: user.id, billStatus: 'withdrawal', drawalPrice: amount / 100, collectAmount: amount / 100,
    role: isPrivate ? 'person' : 'company', payWay: bankName, transactionNo: newId(), createTime: stamp(),
  })
  return '提现申请已提交'
})
