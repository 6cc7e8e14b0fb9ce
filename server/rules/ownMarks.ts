// A user's own lists of likes, favourites, footprints and followed shops.
import type { FavouritePost } from '../../src/domain/circle'
import { FavouriteKind, FootprintKind } from '../../src/domain/mark'
import type { FollowedShop } from '../../src/domain/shop'
import type { Database } from '../core/database'
import type { Mark } from '../seed/marks'
import type { User } from '../seed/users'
import { maySee } from './circle'
import { toMachineItem } from './machines'
import { toSupplyItem } from './supplies'
import { isVisible, toWorkerItem } from './workers'
import { isHidden, toWorkItem } from './works'

/** The card of a marked record, by its kind. Undefined if the record was deleted or hidden since. */
const cards = {
  news: (db: Database, id: string) => db.news.find(one => one.id === id),
  post(db: Database, id: string, viewer: User): FavouritePost | undefined {
    const post = db.posts.find(one => one.id === id)
    if (!post || !maySee(post, viewer)) return undefined
    const { realname: realName = '', avatar } = db.users.find(one => one.id === post.createBy) ?? {}
    const { position, createTime, content, images, videos } = post
    return { nongyouCircleId: id, realName, avatar, position, createTime, content, images, videos }
  },
  work(db: Database, id: string, viewer: User) {
    const work = db.works.find(one => one.id === id && !one.deleted && (!isHidden(one) || one.createBy === viewer.id))
    return work && toWorkItem(db, work, viewer)
  },
  worker(db: Database, id: string) {
    const worker = db.workers.find(one => one.id === id && isVisible(one))
    return worker && toWorkerItem(db, worker)
  },
  machine(db: Database, id: string) {
    const machine = db.machines.find(one => one.id === id)
    return machine && toMachineItem(db, machine)
  },
  supply(db: Database, id: string) {
    const product = db.supplies.find(one => one.id === id && !one.deleted)
    return product && toSupplyItem(db, product)
  },
  shop(db: Database, id: string): FollowedShop | undefined {
    const shop = db.enterprises.find(one => one.id === id)
    return shop && {
      id, type: 1, businessOwner: shop.createBy, enterpriseId: id, eid: shop.companyId,
      enterpriseLogo: shop.enterpriseLogo, businessLicenseName: shop.businessLicenseName,
    }
  },
}

type Cards = typeof cards

/** The cards of all records of one kind that a user has marked, newest first. */
export const markedBy = <K extends keyof Cards>(db: Database, marks: Mark[], user: User, kind: K) =>
  marks.filter(one => one.createBy === user.id && one.kind === kind)
    .flatMap(one => (cards[kind](db, one.id, user) as ReturnType<Cards[K]>) ?? []) as NonNullable<ReturnType<Cards[K]>>[]

export const favouriteKinds = { [FavouriteKind.news]: 'news', [FavouriteKind.supply]: 'supply', [FavouriteKind.post]: 'post' } as const

export const footprintKinds = {
  [FootprintKind.news]: 'news',
  [FootprintKind.work]: 'work',
  [FootprintKind.worker]: 'worker',
  [FootprintKind.machine]: 'machine',
  [FootprintKind.supply]: 'supply',
} as const

/** The lengths of these lists, as the user's own page shows them. */
export const markCounts = (db: Database, user: User) => ({
  like: markedBy(db, db.likes, user, 'news').length + markedBy(db, db.likes, user, 'post').length,
  collect: Object.values(favouriteKinds).reduce((sum, kind) => sum + markedBy(db, db.favourites, user, kind).length, 0),
  footprint: Object.values(footprintKinds).reduce((sum, kind) => sum + markedBy(db, db.footprints, user, kind).length, 0),
  followWithInterest: markedBy(db, db.follows, user, 'shop').length,
})
