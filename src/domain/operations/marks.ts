/*
 * Types the marks a user leaves on content, such as shares, favourites, likes, follows and page
 * views, and the lists read back from them. Setting and clearing a mark are separate keys. A mark
 * on a rating uses the same Liked pair for both, whereas a follow can be named either by its
 * target or by its own id. For one piece of information, queryIsCollectOrIsFollowOrIsLike answers
 * with the user's OwnMarks.
 */
import type { FavouritePost } from '../circle'
import type { ItemKind } from '../details'
import type { FeedCard, SupplyCard } from '../feedItem'
import type { FavouriteKind, FollowKind, FootprintKind, LikeKind, LikedRating, ViewKind } from '../mark'
import type { NewsCard, NewsCounts, OwnMarks } from '../news'
import type { FollowedShop } from '../shop'

/** Ratings are identified by the id of their order. */
interface Liked { correlationType: LikedRating; correlationId: string }

/** Lists of follows contain only the id of the follow itself. */
type Follow = { concernType: FollowKind; createBy: string; concernId?: string } | { id: string }

declare module '../operation' {
  // Both storeWatchSheet keys accept the whole Follow union, so the compiler does not stop a bare
  // `{ id }` from being sent to `add`; use that form to undo a follow taken from a list. agrType
  // and the visitor's storeType are fixed literals, so these entries cover one kind of item each.
  interface Operations {
    'POST wxshare/WxShareController/add': { takes: { infoNo: string; wxShareType: 'friend' | 'wx_moment'; resourceType: string } }
    'POST information_sharing/informationSharing/add': { takes: { informationNumber: string; sharingChannels: 'wx' } }
    'DELETE information_collection/informationCollection/deleteCollectOrFollowOrLike': {
      /**
       * likeStatus must be given as 'Y' or 'N' on each call, while followPeopleId may be left out.
       */
      takes: { createBy: string; informationNumber: string; likeStatus: 'Y' | 'N'; followPeopleId?: string }
    }
    'POST information_collection/informationCollection/add': {
      /**
       * The template literal type accepts the text of the news member, while the post member is
       * taken as it is. If FavouriteKind.news were 2, the string '2' would fit here and the number
       * would not.
       */
      takes: { informationNumber: string; createBy: string; type: FavouriteKind.post | `${FavouriteKind.news}` }
      answers: string
    }
    'POST informationlikes/informationLikes/add': { takes: { likeType: LikeKind; likeAssociation: string; createBy: string } }
    'POST homePage/addPageView': { takes: { id: string; type: ItemKind | ViewKind } }
    'POST agrMaterial/agrMaterialCollect/add': { takes: { agrId: string; agrType: 1 } }
    'POST sys/likesRecord/deleteLikeRecordByUserId': { takes: Liked }
    'POST agrMaterial/agrMaterialCollect/removeByUserId': { takes: { agrId: string; createBy: string } }
    'POST sys/likesRecord/add': { takes: Liked }
    'GET news_information/newsInformation/queryShareLikeCommentCollect': { takes: { newsId: string }; answers: NewsCounts }
    'POST agrStore/agrStoreVisitor/add': { takes: { createBy: string; storeId?: string; storeType: 'agrMaterial'; commodityId: string } }
    'POST sys/storeWatchSheet/add': { takes: Follow }
    'POST sys/storeWatchSheet/Unfollow': { takes: Follow }
    'GET sysuserfootprint/sysUserFootprint/getUserFootprintList': { takes: { userId: string; browseType: FootprintKind }; answers: (NewsCard | FeedCard)[] }
    'GET sys/storeWatchSheet/queryListByUserId': { takes: { userId: string }; answers: FollowedShop[] }
    'GET information_collection/informationCollection/getCollectListApp': {
      takes: { createBy: string; type: FavouriteKind }
      /**
       * The list sits under a key named like the request and can be absent. Its rows mix three
       * card types, and nothing in the type links them to the `type` asked for, so narrow a row
       * before reading fields that belong to one card.
       */
      answers: { getCollectListApp?: (NewsCard | SupplyCard | FavouritePost)[] }
    }
    'GET informationlikes/informationLikes/getLikeListApp': { takes: { createBy: string; likeType: LikeKind.news }; answers: NewsCard[] }
    'GET informationlikes/informationLikes/getLikeListByNongYouCircle': { takes: { createBy: string }; answers: FavouritePost[] }
    'GET information_collection/informationCollection/queryIsCollectOrIsFollowOrIsLike': {
      /**
       * Here followPeopleId is required, unlike in the delete entry above.
       */
      takes: { informationNumber: string; createBy: string; followPeopleId: string }
      answers: OwnMarks
    }
    'POST newsinformationfollow/newsInformationFollow/add': { takes: { followPeopleId: string; createBy: string } }
  }
}
