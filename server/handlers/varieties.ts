import { onOpen, paged } from '../core/on'
import { wantedIds } from '../lists/filter'

onOpen('GET varietydetail/varietyDetail/list', ({ data, db }) => {
  const wanted = wantedIds(data.ids)
  return paged(db.varieties.filter(one =>
    (!wanted || wanted.includes(one.id)) && one.approvedName.includes(data.approvedName ?? '')), data)
})
