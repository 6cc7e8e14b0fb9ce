/*
 * The request that searches for shops, made with `getMany`.
 */
import { getMany } from '@/utils/operation'

export const SearchStore = getMany('homePage/SearchStore')
