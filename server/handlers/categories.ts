import { onOpen } from '../core/on'
import type { Village } from '../core/village'
import type { Category } from '../seed/categories'

interface Asked {
  /** code of the tree */
  pcode?: string
  /** id of the node whose children are wanted */
  pid?: string
}

const toNode = ({ id, name, code, picture }: Category) => ({ key: id, title: name, name, value: code, picture, guideDiagram: picture })

const under = (db: Village, code?: string) => db.categories.filter(one => one.parent === code).map(toNode)
const nodes = (db: Village, { pcode, pid }: Asked) => under(db, pid ? db.categories.find(one => one.id === pid)?.code : pcode)

for (const operation of ['merchant/category/loadTreeData', 'sys/category/loadTreeData', 'sys/category/loadTreeRoot', 'sys/category/loadTreeChildren']) {
  onOpen<Asked>(`GET ${operation}`, ({ data, db }) => nodes(db, data))
}

onOpen<{ ids?: string }>('GET sys/category/loadDictItem', ({ data, db }) =>
  (data.ids ?? '').split(',').map(id => db.categories.find(one => one.id === id)?.name ?? ''))

onOpen<{ val?: string }>('GET sys/category/loadOne', ({ data, db }) => {
  const category = db.categories.find(one => one.id === data.val)
  return category ? toNode(category) : {}
})
