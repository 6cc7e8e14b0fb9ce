import { protocol } from '../core/protocol'

const well = 'id mcuId devSn snCode siteName model online isUse cardNum sumWater sumEle latitude longitude lat lng devStatus'
const usage = 'userName electricity water electricityPrices durationString totalPrice'
const uses = 'irrigationUseRecordHydropower/irrigationUseRecordHydropower'

protocol('GET irrigation/irrigationEquipmentInformation/queryRemoteList', { answers: `${well} OnlineCount OfflineCount EquipmentList` })
protocol('GET irrigation/irrigationEquipmentInformation/queryIrrigatorDetail', { takes: 'id', answers: well })
protocol('GET irrigation/irrigationEquipmentInformation/queryDetailByMcuId', { takes: 'mcuId', answers: well })
protocol('GET irrigation/irrigationEquipmentInformation/queryHydropowerListNoPage', {
  takes: 'snCode userId areaKey', answers: `${well} irrigationEquipmentInformationIPage OnlineNumber NotOnline runNumber stopNumber`,
})
protocol('GET irrigation/toChineseAddress/lngAndLatChineseAdr', { takes: 'lng lat' })
protocol('POST irrigation/irrigationWellHouseWarranty/add', { takes: 'contacts contactNumber detailedAddress wellNo problemDescribe damagedImage' })

// Holders of water cards send the first line, persons responsible for a well the second
protocol(`POST ${uses}/remoteSwitchEquipment`, {
  takes: `mcuId preDepositAmount cardNum cmdCode
    responsibleId password electricityPrices snCode userName`,
})
protocol('GET responsible/irrigationResponsible/queryByPhone', { takes: 'snCode phone', answers: 'responsibleId password electricityPrices isUse' })
protocol(`GET ${uses}/queryBySnCode`, { takes: 'snCode', answers: usage })
protocol(`GET ${uses}/queryBySnCodeUser`, { takes: 'snCode userName', answers: `${usage} id openTime closureTime payFees payFeesTime` })
protocol(`GET ${uses}/payFess`, { takes: 'id' })
