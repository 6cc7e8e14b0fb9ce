import type { ReceivingAddress } from '../address'
import type { Receiver } from '../supplyOrder'

declare module '../operation' {
  interface Operations {
    'POST receiving_address/receivingAddress/add': { takes: Omit<ReceivingAddress, 'id'> }
    'GET receiving_address/receivingAddress/queryById': { takes: { id: string }; answers: ReceivingAddress }
    'GET receiving_address/receivingAddress/list': { takes: { createBy: string } & PageAsked; answers: PageResult<ReceivingAddress> }
    'DELETE receiving_address/receivingAddress/delete': { takes: { id: string } }
    'POST receiving_address/receivingAddress/edit': { takes: Partial<ReceivingAddress> }
    'GET receiving_address/receivingAddress/queryReceivingByUserId': { answers: Pick<Receiver, 'cargoReceiver' | 'contactInformation'>[] }
    'GET receiving_address/receivingAddress/getDefaultAddress': { takes: { defaultAddress: 1; createBy: string }; answers: ReceivingAddress | undefined }
  }
}
