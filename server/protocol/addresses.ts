/*
 * Declares the requests for a user's delivery addresses, with one shared path prefix and field
 * lists that grow from `receiver` to `form` to `address`.
 */
import { protocol } from '../core/protocol'

const addresses = 'receiving_address/receivingAddress'
const receiver = 'cargoReceiver contactInformation'
const form = `createBy ${receiver} area detailedAddress defaultAddress` as const
/**
 * The six names of `form` plus `id`: adding takes `form`, while editing takes this longer list.
 */
const address = `id ${form}` as const

protocol(`GET ${addresses}/list`, { takes: 'createBy', answers: address })
protocol(`GET ${addresses}/getDefaultAddress`, { takes: 'defaultAddress createBy', answers: address })
protocol(`GET ${addresses}/queryById`, { takes: 'id', answers: address })
protocol(`GET ${addresses}/queryReceivingByUserId`, { answers: receiver })
protocol(`POST ${addresses}/add`, { takes: form })
protocol(`POST ${addresses}/edit`, { takes: address })
protocol(`DELETE ${addresses}/delete`, { takes: 'id' })
