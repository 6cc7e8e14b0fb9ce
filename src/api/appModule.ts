/*
 * Reads the app's modules and its package for a type.
 */
import { get, getMany } from '@/utils/operation'

export const appFunctionalModuleList = getMany('system/appFunctionalModule/getListByState')
export const getAppPackageByType = get('merchant/appVersionRecord/getAppPackageByType')
