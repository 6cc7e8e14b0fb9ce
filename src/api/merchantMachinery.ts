/*
 * Requests for a merchant's agricultural machinery. The list has another server path than editing
 * and deleting, and the query by id is `queryById` of `./machinery` under a longer name.
 */
import { delText, get, postText } from '@/utils/operation'

export const agriculturalMachineryDel = delText('merchant/agriculturalMachineryInformation/delete')
export const agriculturalMachineryEdit = postText('merchant/agriculturalMachineryInformation/edit')
export const agriculturalMachineryList = get('agriculturalmachineryinformation/agriculturalMachineryInformation/list')
export { queryById as agriculturalMachineryQueryById } from './machinery'
