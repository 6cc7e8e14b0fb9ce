import type { Database } from '../core/database'
import { isHidden } from '../rules/works'

/** What the landing page of a shared record shows. */
interface SharedItem {
  /** stored paths joined by "," */
  Picture?: string
  Title: string
  Price?: number | string
  OriginalPrice?: number | string
}

type Finder = (db: Database, id: string) => SharedItem | undefined

const finders = new Map<string, Finder[]>()

/** Registers how the records of a collection look when they are shared as `kind` (the app's `resourceType`). A kind may have several collections. */
export function shareAs<T extends { id: string }>(kind: string, collection: (db: Database) => T[], look: (record: T) => SharedItem) {
  const find: Finder = (db, id) => {
    const record = collection(db).find(one => one.id === id)
    return record && look(record)
  }
  finders.set(kind, [...(finders.get(kind) ?? []), find])
}

export function findShared(db: Database, kind: string, id: string): SharedItem | undefined {
  for (const find of finders.get(kind) ?? []) {
    const found = find(db, id)
    if (found) return found
  }
  return undefined
}

shareAs('knowledge', db => db.library, one => ({ Picture: one.picture, Title: one.title }))

shareAs('AgrMachine', db => db.machines, one => ({ Picture: one.hostPicture, Title: one.machineryName, Price: one.rentalUnitPrice }))
shareAs('AgrMaterial', db => db.supplies, one => ({
  Picture: one.agriculturalMaterialsPhoto, Title: one.agriculturalMaterialName, Price: one.agriculturalMaterialPrice, OriginalPrice: one.originalPrice,
}))
shareAs('zidi_work', db => db.works.filter(one => !one.deleted && !isHidden(one)), one => ({ Picture: one.workplacePhoto, Title: one.workTitle, Price: one.workQuotation }))
shareAs('information', db => db.news, one => ({ Picture: one.promotionalImage, Title: one.informationName }))
shareAs('knowledge', db => db.varieties, one => ({ Picture: one.approvedImages, Title: one.approvedName }))
