import { expect, test } from 'vitest'
import { bankMessage, fromApplication, fromIdentity, MerchantKind, newApplication, settleInLabel } from './merchant'

test('unknown states have no label', () => {
  expect([0, '2', 3, '6', 7, undefined].map(state => settleInLabel(state))).toEqual(['待审核', '待审核', '立即入驻', '立即入驻', '', ''])
})

test('a verified identity fills in the validity of the identity card', () => {
  expect(fromIdentity({ name: '', cardNumber: '', address: '', validPeriod: '20200105-20400105' }))
    .toMatchObject({ certificateBegDate: '20200105', frCertEndDate: '20400105' })
})

test('a stored application only fills in fields of its kind that have a value', () => {
  const stored = { ...newApplication(MerchantKind.enterprise), businessRange: '农机服务', subMerClass: '1', bankName: undefined as never, subMerId: '1', examineStatus: 3 }
  expect(fromApplication(stored, MerchantKind.enterprise)).toMatchObject({ businessRange: '农机服务', frIsController: 0 })
  expect(fromApplication(stored, MerchantKind.business)).not.toHaveProperty('businessRange')
  expect(fromApplication(stored, MerchantKind.person)).toMatchObject({ subMerClass: '1' })
  expect(fromApplication(stored, MerchantKind.person)).not.toHaveProperty('bankName')
})

test.each(['1600021_钱秀兰', '钱秀兰'])('the bank\'s number is no part of the name in %s', subMerName => {
  const stored = { ...newApplication(MerchantKind.person), subMerName, subMerId: '1600021', examineStatus: 3 }
  expect(fromApplication(stored, MerchantKind.person)).toMatchObject({ subMerName: '钱秀兰' })
})

test.each([undefined, null, {}, '', 'null', '{}', '{"MSG":null}', '<html>'])('an invalid answer of the bank like %j is ignored', reply => {
  expect(bankMessage(reply)).toBeUndefined()
})
