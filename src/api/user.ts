import type { FavouritePost } from '@/domain/circle'
import type { Coupon, CouponQuery } from '@/domain/coupon'
import type { DictionaryItem } from '@/domain/dictionary'
import type { WorkerProfileForm, WorkerProfileRecord } from '@/domain/farmWork'
import type { FeedItem, SupplyItem } from '@/domain/feedItem'
import type { WellMap } from '@/domain/irrigationDevice'
import type { FavouriteKind, FootprintKind, LikeKind } from '@/domain/mark'
import type { NewsArticle, OwnMarks } from '@/domain/news'
import type { OrderCounts } from '@/domain/orderItem'
import type { OwnRating, RatingState } from '@/domain/rating'
import type { FollowedShop } from '@/domain/shop'
import type { PublicProfile, UserProfile, UserRecord } from '@/domain/user'
import { get, getMany, post } from '@/utils/operation'

export const FootprintList = getMany<NewsArticle | FeedItem, { userId: string; browseType: FootprintKind }>('sysuserfootprint/sysUserFootprint/getUserFootprintList')
/** `expire` "on": only coupons that end soon */
export const ReceiverList = getMany<Coupon, { createBy: string; pageNo: number; pageSize: number; expire?: 'on' }>('marketingsubsidy/sysCouponReceiver/queryPageListByCreateBy')
export { deleteCollectOrFollowOrLike as deleteCollect, informationCollection as addCollection, informationLikes as addLikes } from './circle'
export const codeList = getMany<unknown, { inviteCode: string }>('sys/sysInviteCode/list')
export const concernList = getMany<FollowedShop, { userId: string }>('sys/storeWatchSheet/queryListByUserId')
export const dictionaryAdd = post<unknown, WorkerProfileForm>('nmhzfarmpeople/zidiFarmPeople/add')
export const dictionaryEdit = post<unknown, WorkerProfileForm>('nmhzfarmpeople/zidiFarmPeople/edit')
export const dictionaryValues = get<{ industry?: DictionaryItem[]; job_type?: DictionaryItem[] }>('nmhzfarmpeople/zidiFarmPeople/dictionaryValues')
export const editCode = post<unknown, { inviteCode: string; id: string }>('sys/user/edit')
/** `type` 1: articles, 2: products, 3: posts */
export const getCollectListApp = get<{ getCollectListApp?: (NewsArticle | SupplyItem | FavouritePost)[] }, { createBy: string; type: FavouriteKind }>('information_collection/informationCollection/getCollectListApp')
export const getDictValueByCodeAndText = get<string, { code: string; codeText?: string }>('sys/common/getDictValueByCodeAndText')
export const getLikeListApp = getMany<NewsArticle, { createBy: string; likeType: LikeKind.news }>('informationlikes/informationLikes/getLikeListApp')
export const getLikeListByNongYouCircle = getMany<FavouritePost, { createBy: string }>('informationlikes/informationLikes/getLikeListByNongYouCircle')
/** Returns the user's worker profile. Without `industry` the user has none yet. */
export const getZidiFarmPeopleByUserId = get<Partial<WorkerProfileRecord>>('nmhzfarmpeople/zidiFarmPeople/getZidiFarmPeopleByUserId')
export const getOrderForGoodsNumber = get<OrderCounts>('sys/orderForGoods/getOrderForGoodsNumber')
export const getUserById = get<UserRecord>('sys/user/getUserById')
export const getUserProfile = get<UserProfile>('sys/user/getUserProfile')
export const queryCommentInfoListByUserId = get<{ CommentList?: OwnRating[] }, { createBy: string; commentType: RatingState }>('informationcomments/informationComments/queryCommentInfoListByUserId')
export const queryIsCollect = get<OwnMarks, { informationNumber: string; createBy: string; followPeopleId: string }>('information_collection/informationCollection/queryIsCollectOrIsFollowOrIsLike')
export const queryMaxCouponAmount = getMany<Coupon, CouponQuery>('marketingsubsidy/sysCouponReceiver/queryMaxCouponAmount')
export const queryRemoteList = get<WellMap, never>('irrigation/irrigationEquipmentInformation/queryRemoteList')
export const userById = get<PublicProfile, { userId: string }>('sys/user/userById')
