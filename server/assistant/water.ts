import { isOffline } from '../../src/domain/irrigationDevice'
import { command, sayWithLinks, type AnswerFunction } from './question'

const customerService: [string, string] = ['客服中心', '/pages/login/customerService/customerService']

export const explainCard: AnswerFunction = () =>
  command('灌溉水卡使用教程', { commandType: '页面', commandName: '水卡', page: '/pages/useWaterCard/index' })

export const showCard: AnswerFunction = () => sayWithLinks(
  '水卡的余额和充值在这里，办卡、挂失的事可以问客服：',
  ['水卡余额', '/pages/mine/mybalance/mybalance'], ['充值', '/pages/mine/mybalance/recharge'], ['水卡教程', '/pages/useWaterCard/index'], customerService,
)

export const findWells: AnswerFunction = ({ db }) => {
  const online = db.irrigationDevices.filter(one => !isOffline(one)).length
  return command(`附近有${db.irrigationDevices.length}台灌溉设备，${online}台在线。`, { commandType: '灌溉', commandName: '灌溉设备', page: '/pages/mine/map/map' })
}

/** Pumps are started with the QR code at the well and stopped in the irrigation order. */
export const handlePump: AnswerFunction = () => sayWithLinks(
  '开泵点“我的”里的“扫码浇地”，扫机井上的码。关泵到灌溉订单里结束：',
  ['我的', '/pages/mine/mine'], ['灌溉订单', '/pages/mine/irrigationorder/irrigationorder'], ['机井管理', '/pages/mine/wellmanagement/wellmanagement'],
)

export const mendWell: AnswerFunction = () => sayWithLinks(
  '先在地图上看看这口井在不在线、附近还有哪口能用。修井的事请找客服：',
  ['灌溉设备', '/pages/mine/map/map'], customerService,
)
