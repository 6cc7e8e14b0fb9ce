import { onPublic } from '../core/on'
import type { Database } from '../core/database'
import type { Category } from '../seed/categories'

interface CategoryQuery {
  /** code of the parent category */
  pcode?: string
  /** id of the parent category */
  pid?: string
}

const toNode = ({ id, name, code, picture }: Category) => ({ key: id, title: name, name, value: code, picture, guideDiagram: picture })

const childrenOf = (db: Database, code?: string) => db.categories.filter(one => one.parent === code).map(toNode)
const nodes = (db: Database, { pcode, pid }: CategoryQuery) => childrenOf(db, pid ? db.categories.find(one => one.id === pid)?.code : pcode)

for (const operation of ['merchant/category/loadTreeData', 'sys/category/loadTreeData', 'sys/category/loadTreeRoot', 'sys/category/loadTreeChildren']) {
  onPublic<CategoryQuery>(`GET ${operation}`, ({ data, db }) => nodes(db, data))
}

onPublic<{ ids?: string }>('GET sys/category/loadDictItem', ({ data, db }) =>
  (data.ids ?? '').split(',').map(id => db.categories.find(one => one.id === id)?.name ?? ''))

onPublic<{ val?: string }>('GET sys/category/loadOne', ({ data, db }) => {
  const category = db.categories.find(one => one.id === data.val)
  return category ? toNode(category) : {}
})
