import { type Machine, priceFault } from '../../src/domain/machine'
import { machineSteps } from '../../src/domain/managedMachine'
import { paged, refuse, refuseOutdated } from '../core/on'
import type { Database } from '../core/database'
import { hiresDone } from '../rules/counts'
import { deleteMachine } from '../rules/hireOrders'
import { fits } from '../rules/listFilter'
import { editableFieldsOf } from '../rules/machines'
import { onOperator } from '../rules/operators'

const codes = ['onState', 'recommend', 'affiliatedCompany', 'applicableStage', 'applicationEnvironment', 'machineSort'] as const

onOperator('GET agriculturalmachineryinformation/agriculturalMachineryInformation/list', ({ data, db }) => {
  const name = String(data.machineryName ?? '').trim()
  const found = db.machines
    .filter(one => one.machineryName.includes(name) && codes.every(code => fits(one[code], data[code])))
    .sort((a, b) => b.createTime.localeCompare(a.createTime))
  const page = paged(found, data)
  return { ...page, records: page.records.map(one => ({ ...one, taskNumber: hiresDone(db, one.id) })) }
})

const machineOf = (db: Database, id: unknown) => db.machines.find(one => one.id === String(id)) ?? refuse('没有找到这台农机')

function changeState(db: Database, machine: Machine, state: number) {
  const { action } = machineSteps.find(({ from, to }) => to === state && (from.includes(machine.onState) || to === machine.onState))
    ?? refuseOutdated('农机')
  if (!db.users.some(one => one.id === machine.createBy)) refuse('机主已注销账号')
  machine.onState = state
  return `${action}成功`
}

// A request with only `id` and `onState` changes the state. The state in a complete record is ignored, because it may be out of date
onOperator('POST merchant/agriculturalMachineryInformation/edit', ({ data, db }) => {
  const machine = machineOf(db, data.id)
  if (Object.keys(data).sort().join() === 'id,onState') return changeState(db, machine, Number(data.onState))

  const changes = editableFieldsOf(data)
  const fault = 'rentalUnitPrice' in changes && priceFault(changes.rentalUnitPrice)
  if (fault) refuse(fault)
  Object.assign(machine, changes, 'chineseAddress' in data && { chineseAddress: String(data.chineseAddress ?? '') })
  return '修改成功'
})

onOperator('DELETE merchant/agriculturalMachineryInformation/delete', ({ data, db }) => {
  deleteMachine(db, machineOf(db, data.id))
  return '删除成功'
})
