import { on, refuse } from '../core/on'
import { checkPictures } from '../rules/papers'

on('GET userBankCard/sysUserBankCard/queryByUserId', ({ user, db }) => db.bankCards.find(one => one.userId === user.id))

on('POST userBankCard/sysUserBankCard/add', ({ data, user, db }) => {
  const { bankName = '', bank = '', accountHolder = '', cardNumber = '', validDate = '', bankCardType = '', cardPath = '' } = data
  if (!/^\d{12,19}$/.test(cardNumber.replaceAll(' ', ''))) refuse('请输入正确的银行卡号')
  if (db.bankCards.some(one => one.userId === user.id)) refuse('您已绑定银行卡，请先解除绑定')
  if (cardPath) checkPictures(cardPath)
  db.bankCards.push({ userId: user.id, bankName, bank, accountHolder, cardNumber, validDate, bankCardType, cardPath })
})

on('DELETE userBankCard/sysUserBankCard/deleteByUserId', ({ user, db }) => {
  db.bankCards = db.bankCards.filter(one => one.userId !== user.id)
})
