import type { Village } from '../core/village'
import { steady } from '../seed/places'

/** Who offers something, as detail pages name them: the person, and their shop if they have one. */
export function ownerOf(db: Village, { id, createBy, affiliatedCompany }: { id: string; createBy: string; affiliatedCompany: string }) {
  const person = db.users.find(one => one.id === createBy)
  const shop = db.enterprises.find(one => one.id === affiliatedCompany)
  return {
    userId: createBy,
    realName: person?.realname,
    avatar: person?.avatar,
    companyId: shop?.companyId,
    businessLicenseName: shop?.businessLicenseName,
    enterpriseLogo: shop?.enterpriseLogo,
    numberFollowers: shop?.numberFollowers,
    taskNumber: Math.round(60 * steady(id, 'tasks')),
    evaluationScore: (4.5 + 0.5 * steady(id, 'score')).toFixed(1),
  }
}
