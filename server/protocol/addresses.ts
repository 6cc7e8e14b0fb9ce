import { protocol } from '../core/protocol'

const addresses = 'receiving_address/receivingAddress'
const receiver = 'cargoReceiver contactInformation'
const address = `id createBy ${receiver} area detailedAddress defaultAddress`

protocol({
  [`GET ${addresses}/list`]: { takes: 'createBy', answers: address },
  [`GET ${addresses}/getDefaultAddress`]: { takes: 'defaultAddress createBy', answers: address },
  [`GET ${addresses}/queryById`]: { takes: 'id', answers: address },
  [`GET ${addresses}/queryReceivingByUserId`]: { answers: receiver },
  [`POST ${addresses}/add`]: { takes: address },
  [`POST ${addresses}/edit`]: { takes: address },
  [`DELETE ${addresses}/delete`]: { takes: 'id' },
})
