import { protocol } from '../core/protocol'

const well = 'id mcuId devSn snCode siteName model online isUse cardNum sumWater sumEle latitude longitude lat lng devStatus'
const usage = 'userName electricity water electricityPrices durationString totalPrice'
const uses = 'irrigationUseRecordHydropower/irrigationUseRecordHydropower'

protocol({
  'GET irrigation/irrigationEquipmentInformation/queryRemoteList': { answers: `${well} OnlineCount OfflineCount EquipmentList` },
  'GET irrigation/irrigationEquipmentInformation/queryIrrigatorDetail': { takes: 'id sn', answers: well },
  'GET irrigation/irrigationEquipmentInformation/queryDetailByMcuId': { takes: 'mcuId', answers: well },
  'GET irrigation/irrigationEquipmentInformation/queryHydropowerListNoPage': {
    takes: 'snCode userId areaKey', answers: `${well} irrigationEquipmentInformationIPage OnlineNumber NotOnline runNumber stopNumber`,
  },
  'GET irrigation/toChineseAddress/lngAndLatChineseAdr': { takes: 'lng lat' },
  'POST irrigation/irrigationWellHouseWarranty/add': { takes: 'contacts contactNumber detailedAddress wellNo problemDescribe damagedImage' },

  // Holders of water cards send the first line, persons responsible for a well the second
  [`POST ${uses}/remoteSwitchEquipment`]: {
    takes: `mcuId preDepositAmount cardNum cmdCode
      responsibleId password electricityPrices snCode userName`,
  },
  'GET responsible/irrigationResponsible/queryByPhone': { takes: 'snCode phone', answers: 'responsibleId password electricityPrices isUse' },
  [`GET ${uses}/queryBySnCode`]: { takes: 'snCode', answers: usage },
  [`GET ${uses}/queryBySnCodeUser`]: { takes: 'snCode userName', answers: `${usage} id openTime closureTime payFees payFeesTime` },
  [`GET ${uses}/payFess`]: { takes: 'id' },
})
