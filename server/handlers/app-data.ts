import { onOpen, paged } from '../core/on'

onOpen('GET sys/loadPageTable/queryByDate', ({ db }) => db.splash)

onOpen('GET system_settings/systemSettings/list', ({ data, db }) =>
  paged(db.agreements.filter(one => one.category === data.category), data))
