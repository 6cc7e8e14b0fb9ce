import { get } from '@/utils/operation'

export const SearchStore = get('homePage/SearchStore')
