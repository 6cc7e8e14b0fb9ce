/*
 * Answers for irrigation wells: the map, single devices, a searchable list, addresses and repair
 * requests. Stored wells pass through toDevice, which adds the meter readings. For logged-in users
 * toDeviceFor also adds the card in use, while the public routes skip that lookup.
 */
import { type IrrigationDevice, isOffline, type WellList, type WellMap } from '../../src/domain/irrigationDevice'
import { on, onPublic, refuse } from '../core/on'
import { newId, stamp, type Database } from '../core/database'
import { readMeters, runAt } from '../rules/pumps'
import { cardOf } from '../rules/waterCards'
import { toPoint } from '../seed/areas'
import type { StoredWell } from '../seed/irrigationDevices'
import { addressAt } from '../seed/places'
import type { User } from '../seed/users'

const devices = 'irrigation/irrigationEquipmentInformation'

/**
 * Fields are picked one by one, so a new field of the stored well isn't sent until it is added
 * here.
 */
function toDevice(well: StoredWell): IrrigationDevice {
  const { id, mcuId, devSn, snCode, siteName, model, online, isUse, longitude, latitude, lng, lat, devStatus } = well
  return { id, mcuId, devSn, snCode, siteName, model, online, isUse, longitude, latitude, lng, lat, devStatus, ...readMeters(well) }
}

/** A well with the number of the water card in use. Of another user's card only the last four digits are shown. */
function toDeviceFor(db: Database, user: User) {
  // Looked up once for the whole list, not for each well.
  const own = cardOf(db, user.id)?.cardNum
  return (well: StoredWell): IrrigationDevice => {
    const { cardNum = '' } = runAt(db, well) ?? {}
    // Each character with at least four after it becomes a star: 12345678 turns into ****5678. An
    // idle well has an empty number, which stays empty.
    return { ...toDevice(well), cardNum: cardNum === own ? cardNum : cardNum.replace(/.(?=.{4})/g, '*') }
  }
}

onPublic(`GET ${devices}/queryRemoteList`, ({ db }): WellMap => {
  const OfflineCount = db.irrigationDevices.filter(isOffline).length
  return { OnlineCount: db.irrigationDevices.length - OfflineCount, OfflineCount, EquipmentList: db.irrigationDevices.map(toDevice) }
})

onPublic(`GET ${devices}/queryIrrigatorDetail`, ({ data, db }) =>
  toDevice(db.irrigationDevices.find(one => one.id === String(data.id)) ?? refuse('没有找到这台设备')))

on(`GET ${devices}/queryDetailByMcuId`, ({ data, user, db }) =>
  toDeviceFor(db, user)(db.irrigationDevices.find(one => one.mcuId === String(data.mcuId)) ?? refuse('没有找到这台设备，请扫机井控制器上的码')))

on(`GET ${devices}/queryHydropowerListNoPage`, ({ data, user, db }): WellList => {
  // Empty search text is part of every string, so it leaves just the area filter.
  const words = String(data.snCode ?? '').trim().toLowerCase()
  const found = db.irrigationDevices.filter(({ areaKey, snCode, siteName }) =>
    (!data.areaKey || areaKey === data.areaKey) && `${snCode} ${siteName}`.toLowerCase().includes(words))
  // Two separate splits of the same wells: online or not, and running or stopped. Each pair adds
  // up to the number found.
  const NotOnline = found.filter(isOffline).length
  const runNumber = found.filter(one => one.isUse).length
  return {
    irrigationEquipmentInformationIPage: found.map(toDeviceFor(db, user)),
    OnlineNumber: found.length - NotOnline, NotOnline, runNumber, stopNumber: found.length - runNumber,
  }
})

// Longitude comes before latitude in the text for toPoint.
onPublic('GET irrigation/toChineseAddress/lngAndLatChineseAdr', ({ data }) => addressAt(toPoint(`${data.lng},${data.lat}`)))

onPublic('POST irrigation/irrigationWellHouseWarranty/add', ({ data, user, db }) => {
  const { contacts, contactNumber, detailedAddress, wellNo, problemDescribe = '', damagedImage = '' } = data
  if (!contacts || !contactNumber || !detailedAddress || !wellNo) refuse('请把报修信息填写完整')
  // Visitors can report too and are stored with an empty `createBy`. The newest report comes
  // first.
  db.wellRepairs.unshift({ id: newId(), contacts, contactNumber, detailedAddress, wellNo, problemDescribe, damagedImage, createBy: user?.id ?? '', createTime: stamp() })
})
