import type { ShopItem } from '@/domain/feedItem'
import { getMany } from '@/utils/operation'

export const SearchStore = getMany<ShopItem>('homePage/SearchStore')
