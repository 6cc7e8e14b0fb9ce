/*
 * Answers with the children of a category as tree nodes, and looks categories up by id. Children
 * name their parent by its code, so a parent given by id is translated to its code first.
 */
import { onPublic } from '../core/on'
import type { Database } from '../core/database'
import type { Category } from '../seed/categories'

/** Code, or id, of the parent category. */
interface CategoryQuery { pcode?: string; pid?: string }

const toNode = ({ id, name, code, picture }: Category) => ({ key: id, title: name, name, value: code, picture, guideDiagram: picture })

const childrenOf = (db: Database, code?: string) => db.categories.filter(one => one.parent === code).map(toNode)
/**
 * A non-empty `pid` wins over `pcode`, even if no category has that id.
 */
const nodes = (db: Database, { pcode, pid }: CategoryQuery) => childrenOf(db, pid ? db.categories.find(one => one.id === pid)?.code : pcode)

for (const operation of ['merchant/category/loadTreeData', 'sys/category/loadTreeData', 'sys/category/loadTreeRoot', 'sys/category/loadTreeChildren'] as const) {
  onPublic(`GET ${operation}`, ({ data, db }) => nodes(db, data))
}

// An unknown id gives an empty string in its place, so the names stay aligned with the ids.
onPublic('GET sys/category/loadDictItem', ({ data, db }) =>
  (data.ids ?? '').split(',').map(id => db.categories.find(one => one.id === id)?.name ?? ''))

onPublic('GET sys/category/loadOne', ({ data, db }) => {
  const category = db.categories.find(one => one.id === data.val)
  return category ? toNode(category) : {}
})
