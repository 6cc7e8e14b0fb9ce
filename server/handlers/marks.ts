/*
 * Records views, likes, favourites and follows, and reports them for articles. The handlers only
 * translate the app's various field names into a list, a kind and a target id; mark, unmark and
 * the counting rules do the rest. Marks are made and removed for the signed-in user, whatever user
 * id the form holds, while views and the read requests are open to visitors.
 */
import { FavouriteKind, LikeKind } from '../../src/domain/mark'
import { on, onPublic, refuse } from '../core/on'
import type { Database } from '../core/database'
import { addView } from '../rules/counts'
import { countMarks, hasMarked, mark, unmark } from '../rules/marks'
import type { MarkKind } from '../seed/marks'

// Views by visitors count too
onPublic('POST homePage/addPageView', ({ data, db }) => addView(db, String(data.id)))
onPublic('POST agrStore/agrStoreVisitor/add', ({ data, db }) => addView(db, String(data.storeId)))

on('POST agrMaterial/agrMaterialCollect/add', ({ data, user, db }) => mark(db.favourites, user, 'supply', String(data.agrId)))
on('POST agrMaterial/agrMaterialCollect/removeByUserId', ({ data, user, db }) => unmark(db.favourites, user, String(data.agrId)))

/** The key is one of a shop's two ids, or a user id. */
function followedShopOrPerson(db: Database, key: unknown): [MarkKind, string] {
  const shop = db.enterprises.find(one => one.id === key || one.companyId === key)
  if (shop) return ['shop', shop.id]
  const person = db.users.find(one => one.id === key) ?? refuse('没有找到要关注的店铺或个人')
  return ['person', person.id]
}

// The list of followed shops sends the shop's id as `id`, other pages send `concernId`
on('POST sys/storeWatchSheet/add', ({ data, user, db }) => mark(db.follows, user, ...followedShopOrPerson(db, data.concernId ?? data.id)))
// Only the id is passed on, so the mark is found by user and target without its kind.
on('POST sys/storeWatchSheet/Unfollow', ({ data, user, db }) => unmark(db.follows, user, followedShopOrPerson(db, data.concernId ?? data.id)[1]))
on('POST newsinformationfollow/newsInformationFollow/add', ({ data, user, db }) => mark(db.follows, user, ...followedShopOrPerson(db, data.followPeopleId)))

on('POST sys/likesRecord/add', ({ data, user, db }) => mark(db.likes, user, 'rating', String(data.correlationId)))
on('POST sys/likesRecord/deleteLikeRecordByUserId', ({ data, user, db }) => unmark(db.likes, user, String(data.correlationId)))

/**
 * A type outside this table gives undefined, which the handler turns into a refusal before
 * anything is marked.
 */
const likeKinds: Record<number, MarkKind> = { [LikeKind.news]: 'news', [LikeKind.post]: 'post', [LikeKind.comment]: 'comment' }
on('POST informationlikes/informationLikes/add', ({ data, user, db }) =>
  mark(db.likes, user, likeKinds[Number(data.likeType)] ?? refuse('这类内容不能点赞'), String(data.likeAssociation)))

const favouriteKinds: Record<number, MarkKind> = { [FavouriteKind.news]: 'news', [FavouriteKind.post]: 'post' }
on('POST information_collection/informationCollection/add', ({ data, user, db }) => {
  mark(db.favourites, user, favouriteKinds[Number(data.type)] ?? refuse('这类内容不能收藏'), String(data.informationNumber))
  return '收藏成功'
})

// Any likeStatus other than Y or N, including a missing one, removes the follow, and only that
// case reads followPeopleId.
on('DELETE information_collection/informationCollection/deleteCollectOrFollowOrLike', ({ data, user, db }) => {
  if (data.likeStatus === 'Y') unmark(db.likes, user, String(data.informationNumber))
  else if (data.likeStatus === 'N') unmark(db.favourites, user, String(data.informationNumber))
  else unmark(db.follows, user, String(data.followPeopleId))
})

// Visitors may ask as well and get false for all three.
onPublic('GET information_collection/informationCollection/queryIsCollectOrIsFollowOrIsLike', ({ data, user, db }) => ({
  collectStatus: hasMarked(db.favourites, user, data.informationNumber),
  likeStatus: hasMarked(db.likes, user, data.informationNumber),
  followStatus: hasMarked(db.follows, user, data.followPeopleId),
}))

// Shares of different resources are kept in one list, so the type is compared along with the
// number.
onPublic('GET news_information/newsInformation/queryShareLikeCommentCollect', ({ data, db }) => ({
  sharingCount: db.shares.filter(one => one.resourceType === 'information' && one.infoNo === data.newsId).length,
  likeCount: countMarks(db.likes, data.newsId),
  collectionCount: countMarks(db.favourites, data.newsId),
}))
