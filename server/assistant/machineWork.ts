import { workTitle } from '../../src/domain/machineWork'
import { toMachineWorkItem } from '../rules/machineWorks'
import { metres, type Point } from '../seed/areas'
import { say, type Thought } from './question'

const machine = /农机|机器|收割机|收获机|拖拉机|旋耕机|播种机|无人机|打药机|机手/
/** Not "农机活动", nor "找活的农机手", who is looked for himself. */
const wantsWork = /农机作业|(有|找|接|缺).{0,3}活(?![动的])|(谁|哪).{0,3}(要|缺)/

/** Neighbours who want a machine on their land, for somebody who has one; the nearest first. */
export const findMachineWork: Thought = ({ text, db, user, point }) => {
  if (!machine.test(text) || !wantsWork.test(text)) return undefined
  const away = ({ longitude, latitude }: typeof db.machineWorks[number]) => (point ? metres(point, [longitude, latitude] as Point) : 0)
  const found = db.machineWorks.filter(one => one.createBy !== user?.id).sort((a, b) => away(a) - away(b)).slice(0, 6)
  if (!found.length) return say('附近暂时没有人要农机干活，过一阵再来问问。')
  return {
    itemType: 'command',
    cont: '这些乡亲要农机干活，点开就能联系：',
    command: found.map(one => ({
      commandType: '页面',
      commandName: workTitle(toMachineWorkItem(db, one)),
      commandWord: `${one.operationUnitPrice}元/亩`,
      img: db.categories.find(({ id }) => id === one.machineryType)?.picture,
      page: `/pages/secondaryPage/homeDetail/homeDetail?id=${one.id}`,
    })),
  }
}
