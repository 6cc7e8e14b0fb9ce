import type { FavouriteKind, FootprintKind } from '../../src/domain/mark'
import { on, refuse } from '../core/on'
import { favouriteKinds, markedBy, footprintKinds } from '../rules/ownMarks'

// Likes, favourites, footprints and follows of the logged-in user; the id in the data is ignored

on('GET informationlikes/informationLikes/getLikeListApp', ({ user, db }) => markedBy(db, db.likes, user, 'news'))
on('GET informationlikes/informationLikes/getLikeListByNongYouCircle', ({ user, db }) => markedBy(db, db.likes, user, 'post'))
on('GET information_collection/informationCollection/getCollectListApp', ({ data, user, db }) => ({
  getCollectListApp: markedBy(db, db.favourites, user, favouriteKinds[Number(data.type) as FavouriteKind] ?? refuse('没有这类收藏')),
}))
on('GET sysuserfootprint/sysUserFootprint/getUserFootprintList', ({ data, user, db }) =>
  markedBy(db, db.footprints, user, footprintKinds[Number(data.browseType) as FootprintKind] ?? refuse('没有这类足迹')))

on('GET sys/storeWatchSheet/queryListByUserId', ({ user, db }) => markedBy(db, db.follows, user, 'shop'))
