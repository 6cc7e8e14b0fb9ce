import { onOpen } from '../core/on'

onOpen('GET irrigation/irrigationEquipmentInformation/queryRemoteList', ({ db }) => {
  const offline = db.irrigationDevices.filter(one => one.online === '0').length
  return { OnlineCount: db.irrigationDevices.length - offline, OfflineCount: offline, EquipmentList: db.irrigationDevices }
})
