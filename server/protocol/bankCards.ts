/*
 * Declares the requests to read, add and delete a user's bank card; reading and adding share one
 * field list.
 */
import { protocol } from '../core/protocol'

const bankCard = 'bank accountHolder cardPath cardNumber validDate bankName bankCardType'

protocol('GET userBankCard/sysUserBankCard/queryByUserId', { answers: bankCard })
protocol('POST userBankCard/sysUserBankCard/add', { takes: bankCard })
protocol('DELETE userBankCard/sysUserBankCard/deleteByUserId', {})
