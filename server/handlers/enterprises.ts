import { onOpen, refuse } from '../core/on'

onOpen<{ id?: string }>('GET enterpriseinformation/enterpriseInformation/queryById', ({ data, db }) =>
  db.enterprises.find(one => one.id === data.id) ?? refuse('没有找到这家企业'))
