import type { Amount } from '@/domain/money'
import { config } from '@/config'
import type { MachineDetail } from '@/domain/details'
import type { CategoryNode, DictionaryItem } from '@/domain/dictionary'
import type { MachineItem, SupplyItem } from '@/domain/feedItem'
import type { HiredMachine, OfferedSupply, RenterHire } from '@/domain/hireOrder'
import type { DrivingLicence, LicenceState } from '@/domain/licence'
import type { ListedMachine, Machine, MachineInput, MachineState } from '@/domain/machine'
import type { MachineDemandForm, MachineDemand } from '@/domain/machineDemand'
import type { FootprintKind } from '@/domain/mark'
import type { NewRating, Rating } from '@/domain/rating'
import { del, get, getMany, getNumber, byItself, onlyByTap, post, postMany } from '@/utils/operation'
import { fetchJson } from '@/utils/request'

export const AgriculturalMachineryList = getMany<ListedMachine & { number?: number }, { pageNo: number; pageSize: number }>('agriculturalmachineryinformation/agriculturalMachineryInformation/AgriculturalMachineryList')
export const afterMachineCancle = get<unknown, { orderId: string }>('agriculturalmachineryinformation/afterMachine/cancel', onlyByTap)
export const createPosterImage = post<string, { mainImage: string; title: string; price: Amount; originalPrice: Amount; openUrl: string }>('agricultural_material_information/agriculturalMaterialInformation/createPosterImage')
export const deletePolt = del('parcelinformation/parcelInformation/delete')
export const getAgriculturalByRecommend = getMany<SupplyItem, { shopId: string }>('agriculturalmachineryinformation/agriculturalMachineryInformation/getAgriculturalByRecommend')
/** A user's machines in one state. */
export const getAgriculturalByUserId = getMany<MachineItem, { userId: string; onState: MachineState.open; pageNo: number; pageSize: number }>('agriculturalmachineryinformation/agriculturalMachineryInformation/getAgriculturalByUserId')
export const getDictItems = getMany<DictionaryItem, { key: string }>('sys/common/getDictItems')
export const homeWorkAdd = post<unknown, MachineDemandForm>('agriculturalmachineryinformation/agriculturalMachineryOperation/add')
export const informationAdd = post('parcelinformation/parcelInformation/add')
export const informationEdit = post('parcelinformation/parcelInformation/edit')
export const informationList = get('parcelinformation/parcelInformation/list')
export const loadOne = get<{ name?: string }, { field: 'id'; val: string }>('sys/category/loadOne')
export const loadTreeData = getMany<CategoryNode, { pcode?: string; pid?: string; condition?: string; async?: true }>('sys/category/loadTreeData')
export const machineAddition = post<unknown, MachineInput>('agriculturalmachineryinformation/agriculturalMachineryInformation/add')
export const machineDelete = del<unknown, { id: string }>('agriculturalmachineryinformation/agriculturalMachineryInformation/delete')
export const machineEdit = post<unknown, MachineInput>('agriculturalmachineryinformation/agriculturalMachineryInformation/edit')
export const mationList = postMany<MachineItem>('agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineryListApp')
export const mechanization = postMany<MachineDetail, { machineId: string; browseType?: FootprintKind; createBy?: string }>('agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineListDetail')
export const mechanization1 = getMany<Rating, { type: number | string; recordNo: number; userId: string; machineId: string }>('agriculturalmachineryorders/agriculturalMachineryOrders/queryEvaluateInfo')
export const newMachinerDelete = del('agriculturalmachineryinformation/agriculturalMachineryOperation/delete')
/** Returns the id of the new order. */
export const orderAdd = post<string>('agriculturalmachineryorders/agriculturalMachineryOrders/addAgriculturalMachinery')
export const orderCommentAdd = post<unknown, NewRating>('orderComment/add')
export { editOrder as ordersEdit } from './order'
export const ordersList = getMany<HiredMachine, { userId: string; ids?: string | string[] }>('agriculturalmachineryorders/agriculturalMachineryOrders/queryOrderListAndDetail')
export const queryById = get<Machine, { id: string }>('agriculturalmachineryinformation/agriculturalMachineryInformation/queryById')
export const queryByUserId = getNumber<LicenceState>('driversLicense/userDriversLicense/queryByUserId')
export const queryByUserIdAdd = post<unknown, DrivingLicence>('driversLicense/userDriversLicense/add')
export const queryMachineOperationDetail = get<MachineDemand, { id: string }>('agriculturalmachineryinformation/agriculturalMachineryOperation/queryMachineOperationDetail')
export const queryMachineOperationList = getMany<MachineDemand>('agriculturalmachineryinformation/agriculturalMachineryOperation/queryMachineOperationList')
const hireDetail = 'agriculturalmachineryorders/agriculturalMachineryOrders/queryOrderDetail'
export const queryOrderDetail = get<RenterHire, { orderId: string }>(hireDetail)
/** The same for the machine's owner. It is meant for the renter, so the server may refuse it. */
export const queryOrderDetailAsOwner = get<RenterHire, { orderId: string }>(hireDetail, byItself)
export const selectListByIds = getMany<OfferedSupply, { ids: string }>('agricultural_material_information/agriculturalMaterialInformation/selectListByIds')

/** For the large screen, which has no login and must not show error messages. */
export const agrMachinePositionInfo = () =>
  fetchJson<{ result: unknown }>(`${config.baseURL}agriculturalmachineryinformation/agriculturalMachineryInformation/agrMachinePositionInfo`)
