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

function nodes(db: Village, { pcode, pid }: Asked) {
  const parent = pid ? db.categories.find(one => one.id === pid)?.code : pcode
  const under = (code?: string) => db.categories.filter(one => one.parent === code).map(toNode)
  return under(parent).map(node => ({ ...node, sysCategoryList: under(node.value) }))
}

const operations = [
  'merchant/category/loadTreeData', 'sys/category/loadTreeData', 'sys/category/loadTreeRoot', 'sys/category/loadTreeChildren',
]
for (const operation of operations) {
  onOpen<Asked>(`GET ${operation}`, ({ data, db }) => nodes(db, data))
}

onOpen<{ ids?: string }>('GET sys/category/loadDictItem', ({ data, db }) =>
  (data.ids ?? '').split(',').map(id => db.categories.find(one => one.id === id)?.name ?? ''))

onOpen<{ val?: string }>('GET sys/category/loadOne', ({ data, db }) => {
  const category = db.categories.find(one => one.id === data.val)
  return category ? toNode(category) : {}
})
