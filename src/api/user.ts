import { del, get, getMany, post, postText, repeats } from '@/utils/operation'

export const FootprintList = getMany('sysuserfootprint/sysUserFootprint/getUserFootprintList')
/** `expire` "on": only coupons that end soon */
export const ReceiverList = getMany('marketingsubsidy/sysCouponReceiver/queryPageListByCreateBy')
export const addCollection = postText('information_collection/informationCollection/add', repeats)
export const addLikes = post('informationlikes/informationLikes/add', repeats)
/** Removes a like ("Y") or a favourite ("N"). */
export const deleteCollect = del('information_collection/informationCollection/deleteCollectOrFollowOrLike', repeats)
export const codeList = getMany('sys/sysInviteCode/list')
export const concernList = getMany('sys/storeWatchSheet/queryListByUserId')
/** Creates the user's worker profile. */
export const dictionaryAdd = post('nmhzfarmpeople/zidiFarmPeople/add')
export const dictionaryEdit = post('nmhzfarmpeople/zidiFarmPeople/edit')
export const dictionaryValues = get('nmhzfarmpeople/zidiFarmPeople/dictionaryValues')
/** Saves the invitation code that the user has entered. */
export const editCode = post('sys/user/edit')
/** `type` 1: articles, 2: products, 3: posts */
export const getCollectListApp = get('information_collection/informationCollection/getCollectListApp')
export const getDictValueByCodeAndText = get('sys/common/getDictValueByCodeAndText')
export const getLikeListApp = getMany('informationlikes/informationLikes/getLikeListApp')
export const getLikeListByNongYouCircle = getMany('informationlikes/informationLikes/getLikeListByNongYouCircle')
/** Returns the user's worker profile. Without `industry` the user has none yet. */
export const getZidiFarmPeopleByUserId = get('nmhzfarmpeople/zidiFarmPeople/getZidiFarmPeopleByUserId')
export const getOrderForGoodsNumber = get('sys/orderForGoods/getOrderForGoodsNumber')
export const getUserById = get('sys/user/getUserById')
export const getUserProfile = get('sys/user/getUserProfile')
export const queryCommentInfoListByUserId = get('informationcomments/informationComments/queryCommentInfoListByUserId')
export const queryIsCollect = get('information_collection/informationCollection/queryIsCollectOrIsFollowOrIsLike')
export const queryMaxCouponAmount = getMany('marketingsubsidy/sysCouponReceiver/queryMaxCouponAmount')
export const queryRemoteList = get('irrigation/irrigationEquipmentInformation/queryRemoteList')
export const userById = get('sys/user/userById')
