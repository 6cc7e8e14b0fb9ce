/*
 * Types the hire of a machine from placing the order to rating it. Two requests read an order by
 * its id in different shapes: queryOrderDetail answers one RenterHire, while
 * queryAgrMachineryOrderDetaiAppById answers an array of OwnerHire.
 */
import type { MachineSnapshot } from '../details'
import type { HireRating, HireStep, HiredMachine, NewHire, OfferedSupply, OwnerHire, RenterHire } from '../hireOrder'

declare module '../operation' {
  // One `edit` key takes either a HireStep or a HireRating. MachineSnapshot is looked up by order
  // id, not by machine id. selectListByIds wants its ids in one string, whereas
  // queryOrderListAndDetail also accepts an array.
  interface Operations {
    'POST agriculturalmachineryorders/agriculturalMachineryOrders/addAgriculturalMachinery': { takes: NewHire; answers: string }
    'GET agriculturalmachineryorders/agriculturalMachineryOrders/queryOrderListAndDetail': { takes: { userId: string; ids?: string | string[] }; answers: HiredMachine[] }
    'GET agriculturalmachineryorders/agriculturalMachineryOrders/queryOrderDetail': { takes: { orderId: string }; answers: RenterHire }
    'GET agricultural_material_information/agriculturalMaterialInformation/selectListByIds': { takes: { ids: string }; answers: OfferedSupply[] }
    'GET agriculturalmachineryinformation/agriculturalMachinerySnapshot/queryByOrderId': { takes: { orderId: string }; answers: MachineSnapshot }
    'POST agriculturalmachineryorders/agriculturalMachineryOrders/edit': { takes: HireStep | HireRating }
    'GET agriculturalmachineryorders/agriculturalMachineryOrders/queryAgrMachineryOrderDetaiAppById': { takes: { orderId: string }; answers: OwnerHire[] }
  }
}
