import type { ShopItem } from '@/domain/feedItem'
import { get } from '@/utils/operation'

export const SearchStore = get<ShopItem[]>('homePage/SearchStore')
