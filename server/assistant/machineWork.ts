import { workTitle } from '../../src/domain/machineDemand'
import { hasPassed } from '../../src/domain/time'
import { toMachineDemand } from '../rules/machineDemands'
import { metres, type Point } from '../seed/areas'
import { say, type AnswerFunction } from './question'

/** For machine owners: machine demands of others whose days aren't over, nearest first. */
export const findMachineWork: AnswerFunction = ({ db, user, point }) => {
  const distanceTo = ({ longitude, latitude }: typeof db.machineDemands[number]) => (point ? metres(point, [longitude, latitude] as Point) : 0)
  const found = db.machineDemands.filter(one => one.createBy !== user?.id && !hasPassed(one.operationEndTime || one.operationStartTime))
    .sort((a, b) => distanceTo(a) - distanceTo(b)).slice(0, 6)
  if (!found.length) return say('附近暂时没有人要农机干活，过一阵再来问问。')
  return {
    itemType: 'command',
    cont: '这些乡亲要农机干活，点开就能联系：',
    command: found.map(one => ({
      commandType: '页面',
      commandName: workTitle(toMachineDemand(db, one)),
      commandWord: `${one.operationUnitPrice}元/亩`,
      img: db.categories.find(({ id }) => id === one.machineryType)?.picture,
      page: `/pages/secondaryPage/homeDetail/homeDetail?id=${one.id}`,
    })),
  }
}
