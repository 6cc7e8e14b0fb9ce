import { config } from '@/config'
import { del, get, getMany, getNumber, byItself, onlyByTap, post, postMany } from '@/utils/operation'
import { fetchJson } from '@/utils/request'

export const AgriculturalMachineryList = getMany('agriculturalmachineryinformation/agriculturalMachineryInformation/AgriculturalMachineryList')
export const afterMachineCancle = get('agriculturalmachineryinformation/afterMachine/cancel', onlyByTap)
export const createPosterImage = post('agricultural_material_information/agriculturalMaterialInformation/createPosterImage')
export const deletePolt = del('parcelinformation/parcelInformation/delete')
export const getAgriculturalByRecommend = getMany('agriculturalmachineryinformation/agriculturalMachineryInformation/getAgriculturalByRecommend')
/** A user's machines in one state. */
export const getAgriculturalByUserId = getMany('agriculturalmachineryinformation/agriculturalMachineryInformation/getAgriculturalByUserId')
export const getDictItems = getMany('sys/common/getDictItems')
/** Publishes a machine demand. */
export const homeWorkAdd = post('agriculturalmachineryinformation/agriculturalMachineryOperation/add')
/** Adds a plot. */
export const informationAdd = post('parcelinformation/parcelInformation/add')
export const informationEdit = post('parcelinformation/parcelInformation/edit')
export const informationList = get('parcelinformation/parcelInformation/list')
export const loadOne = get('sys/category/loadOne')
export const loadTreeData = getMany('sys/category/loadTreeData')
export const machineAddition = post('agriculturalmachineryinformation/agriculturalMachineryInformation/add')
export const machineDelete = del('agriculturalmachineryinformation/agriculturalMachineryInformation/delete')
export const machineEdit = post('agriculturalmachineryinformation/agriculturalMachineryInformation/edit')
/** Machines for hire that match a filter. */
export const mationList = postMany('agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineryListApp')
/** One machine, in a list. */
export const mechanization = postMany('agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineListDetail')
/** The ratings of a machine. */
export const mechanization1 = getMany('agriculturalmachineryorders/agriculturalMachineryOrders/queryEvaluateInfo')
/** Deletes a machine demand, not a machine. */
export const newMachinerDelete = del('agriculturalmachineryinformation/agriculturalMachineryOperation/delete')
/** Returns the id of the new order. */
export const orderAdd = post('agriculturalmachineryorders/agriculturalMachineryOrders/addAgriculturalMachinery')
export const orderCommentAdd = post('orderComment/add')
export { editOrder as ordersEdit } from './order'
export const ordersList = getMany('agriculturalmachineryorders/agriculturalMachineryOrders/queryOrderListAndDetail')
export const queryById = get('agriculturalmachineryinformation/agriculturalMachineryInformation/queryById')
/** Whether the user has added a driving licence. */
export const queryByUserId = getNumber('driversLicense/userDriversLicense/queryByUserId')
/** Adds the user's driving licence. */
export const queryByUserIdAdd = post('driversLicense/userDriversLicense/add')
export const queryMachineOperationDetail = get('agriculturalmachineryinformation/agriculturalMachineryOperation/queryMachineOperationDetail')
export const queryMachineOperationList = getMany('agriculturalmachineryinformation/agriculturalMachineryOperation/queryMachineOperationList')
const hireDetail = 'agriculturalmachineryorders/agriculturalMachineryOrders/queryOrderDetail'
export const queryOrderDetail = get(hireDetail)
/** The same for the machine's owner. It is meant for the renter, so the server may refuse it. */
export const queryOrderDetailAsOwner = get(hireDetail, byItself)
export const selectListByIds = getMany('agricultural_material_information/agriculturalMaterialInformation/selectListByIds')

/** For the large screen, which has no login and must not show error messages. */
export const agrMachinePositionInfo = () =>
  fetchJson<{ result: unknown }>(`${config.baseURL}agriculturalmachineryinformation/agriculturalMachineryInformation/agrMachinePositionInfo`)
