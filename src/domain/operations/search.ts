/*
 * Types the combined search, the shop search, the work classes and the user's search history.
 */
import type { FeedCard, ShopItem } from '../feedItem'
import type { WorkClass } from '../listFilter'

declare module '../operation' {
  // deleteByUserId declares no input, not even a user id, although adding and listing recent
  // searches require createBy. A combined result is an intersection, so each row is typed with the
  // fields of FeedCard and ShopItem together.
  interface Operations {
    'GET nmhzfarmwork/zidiFarmWork/queryFarmWorkClassifyCodeApp': { answers: WorkClass }
    'POST searchterm/searchRecord/add': { takes: { searchTerm: string; createBy: string } }
    'GET searchterm/searchRecord/getRecentSearchesList': { takes: { createBy: string }; answers: { searchTerm: string }[] }
    'GET homePage/queryComprehensiveList': { takes: { searchTerm: string; userId: string } & PageAsked; answers: (FeedCard & ShopItem)[] }
    'DELETE searchterm/searchRecord/deleteByUserId': object
    'GET homePage/SearchStore': { takes: { searchTerm: string } & PageAsked; answers: ShopItem[] }
  }
}
