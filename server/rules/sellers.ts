// How products and machines name their seller: a user, or the user's shop.
import type { Database } from '../core/database'
import type { StoredEnterprise } from '../seed/enterprises'
import { stableRandom } from '../seed/places'
import type { User } from '../seed/users'
import { hiresDone } from './counts'
import { countMarks, hasMarked } from './marks'
import { averageStars } from './ratings'

export const yearsInBusiness = (shop?: StoredEnterprise) => shop && new Date().getFullYear() - Number(shop.establishmentDate.slice(0, 4))

/** The shop's name, or the user's own without a shop. */
export const sellerName = (db: Database, { createBy, affiliatedCompany }: { createBy: string; affiliatedCompany: string }) =>
  db.enterprises.find(one => one.id === affiliatedCompany)?.businessLicenseName ?? db.users.find(one => one.id === createBy)?.realname

/** The fields about the seller on the page of a product or a machine. */
export function ownerOf(db: Database, { id, createBy, affiliatedCompany }: { id: string; createBy: string; affiliatedCompany: string }, viewer?: User) {
  const person = db.users.find(one => one.id === createBy)
  const shop = db.enterprises.find(one => one.id === affiliatedCompany)
  const followed = shop?.id ?? createBy
  // A product page shows the average rating of all the shop's products, a machine page that of the machine
  const goods = db.supplies.filter(one => one.createBy === createBy && one.affiliatedCompany === affiliatedCompany).map(one => one.id)
  const rated = goods.includes(id) ? goods : [id]
  return {
    userId: createBy,
    realName: person?.realname,
    avatar: person?.avatar,
    companyId: shop?.companyId,
    businessLicenseName: shop?.businessLicenseName,
    enterpriseLogo: shop?.enterpriseLogo,
    numberFollowers: (shop?.numberFollowers ?? 0) + countMarks(db.follows, followed),
    followStatus: Number(hasMarked(db.follows, viewer, followed)),
    taskNumber: hiresDone(db, id),
    evaluationScore: averageStars(db, rated) ?? (4.5 + 0.5 * stableRandom(id, 'score')).toFixed(1),
  }
}
