import {
  type Machine, machineFault, type MachineField, machineFields, type MachineInput, MachineSort, MachineState, type OwnerAction, ownerStates, type WrittenMachine,
} from '../../src/domain/machine'
import type { Amount } from '../../src/domain/money'
import { submitForApproval } from '../core/approval'
import { newId, stamp, type Database } from '../core/database'
import type { Received } from '../core/data'
import { on, paged, refuse, refuseOutdated } from '../core/on'
import { hiresDone } from '../rules/counts'
import { deleteMachine } from '../rules/hireOrders'
import { editableFieldsOf } from '../rules/machines'
import { isOperator } from '../rules/operators'
import { blankMachine, type StoredMachine } from '../seed/machines'
import { addressAt } from '../seed/places'
import type { User } from '../seed/users'

const machines = 'agriculturalmachineryinformation/agriculturalMachineryInformation'
const { inReview, paused, open, working, inRepair, takenDown } = MachineState

on(`GET ${machines}/AgriculturalMachineryList`, ({ data, user, db }) => {
  const own = db.machines.filter(one => one.createBy === user.id)
  return paged(own, data).records.map(one => ({ ...one, number: hiresDone(db, one.id) }))
})

on(`GET ${machines}/queryById`, ({ data, user, db }) =>
  db.machines.find(one => one.id === String(data.id) && (one.createBy === user.id || isOperator(user))) ?? refuse('没有找到这台农机'))

function checkField(name: MachineField, value: Amount, before: WrittenMachine) {
  const fault = machineFault(name, value, before)
  if (fault) refuse(fault)
}

/** The machine with the form's fields. Fields that were not sent keep their value. */
function readForm(machine: WrittenMachine & { chineseAddress: string }, data: Received<MachineInput>) {
  const form = { ...machine, ...editableFieldsOf(data) }
  for (const name of Object.keys(machineFields) as MachineField[]) checkField(name, form[name], machine)
  const { machineryLongitude, machineryLatitude } = form
  const hasMoved = machineryLongitude !== machine.machineryLongitude || machineryLatitude !== machine.machineryLatitude
  return hasMoved ? { ...form, chineseAddress: addressAt([machineryLongitude, machineryLatitude]) } : form
}

/** While a machine works on a hire order, its `onState` says so and its own state is kept in `stateBefore`. */
const stateField = (machine: StoredMachine) => (machine.onState === working ? 'stateBefore' : 'onState')

/** The server accepts every machine: a rejected one could only be deleted, and the owner's input would be lost. */
const submitMachine = (id: string) => submitForApproval('machines', id, {
  isWaiting: machine => machine[stateField(machine)] === inReview,
  decide: machine => void (machine[stateField(machine)] = open),
})

on(`POST ${machines}/add`, ({ data, user, db }) => {
  const machine: StoredMachine = {
    ...readForm({ ...blankMachine, machineSort: MachineSort.machine, chineseAddress: '' }, data),
    id: newId(),
    onState: inReview,
    createBy: user.id,
    affiliatedCompany: db.enterprises.find(one => one.createBy === user.id)?.id ?? '',
    sysOrgCode: '',
    rentalRequirements: 1,
    carryingGoods: '',
    recommend: 'N',
    createTime: stamp(),
  }
  db.machines.unshift(machine)
  submitMachine(machine.id)
})

const ownMachine = (db: Database, user: User, id: unknown) =>
  db.machines.find(one => one.id === String(id) && one.createBy === user.id) ?? refuse('没有找到这台农机')

function checkAction(machine: Machine, action: OwnerAction) {
  if (!ownerStates[machine.onState].actions.includes(action)) refuseOutdated('农机')
}

on(`POST ${machines}/edit`, ({ data, user, db }) => {
  const machine = ownMachine(db, user, data.id)
  const sent = Object.keys(data).filter(name => name !== 'id').join()
  const state = Number(data.onState)

  if (sent === 'onState' && [open, paused].includes(state)) {
    // On the second tap of a double tap the machine is in the new state already
    if (state === machine.onState) return
    checkAction(machine, state === open ? '接单' : '暂停接单')
    machine.onState = state
  } else if (sent === 'rentalUnitPrice') {
    checkAction(machine, '修改价格')
    const price = Number(data.rentalUnitPrice)
    checkField('rentalUnitPrice', price, machine)
    machine.rentalUnitPrice = price
  } else {
    // A machine in use, in repair or taken down can't be changed, even if its state changed while the owner was typing
    if ([working, inRepair, takenDown].includes(machine.onState)) refuse(`农机${ownerStates[machine.onState].text}，不能修改`)
    Object.assign(machine, readForm(machine, data), { onState: inReview })
    submitMachine(machine.id)
  }
})

on(`DELETE ${machines}/delete`, ({ data, user, db }) => {
  const machine = ownMachine(db, user, data.id)
  checkAction(machine, '删除')
  deleteMachine(db, machine)
})
