import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { MachineState } from '../../src/domain/machine'
import './app'
import { submitForApproval, approvalDelay } from './approval'
import { db, resetDatabase } from './database'

beforeEach(() => {
  resetDatabase()
  vi.useFakeTimers()
})
afterEach(() => void vi.useRealTimers())

/** A machine in review, and the decisions on it. */
function setUp() {
  const machine = db().machines[0]!
  const decisions: string[] = []
  const approval: Parameters<typeof submitForApproval<'machines'>>[2] = {
    isWaiting: one => one.onState === MachineState.inReview,
    objection: one => (Number(one.rentalUnitPrice) > 500 ? '价格太高' : ''),
    decide(one, objection) {
      one.onState = objection ? MachineState.rejected : MachineState.open
      decisions.push(objection || 'accepted')
    },
  }
  const submit = (price: number) => {
    Object.assign(machine, { rentalUnitPrice: price, onState: MachineState.inReview })
    submitForApproval('machines', machine.id, approval)
  }
  submit(900)
  return { machine, decisions, submit }
}

it('a record is decided on after the delay, with the reason for a rejection', () => {
  const { machine, decisions } = setUp()
  vi.advanceTimersByTime(approvalDelay - 1)
  expect(machine.onState).toBe(MachineState.inReview)
  vi.advanceTimersByTime(1)
  expect([machine.onState, decisions]).toEqual([MachineState.rejected, ['价格太高']])
})

it('a record that is submitted again while in review is decided on once, with its latest values', () => {
  const { decisions, submit } = setUp()
  vi.advanceTimersByTime(approvalDelay / 2)
  submit(60)
  vi.advanceTimersByTime(approvalDelay - 1)
  expect(decisions).toEqual([])
  vi.advanceTimersByTime(approvalDelay)
  expect(decisions).toEqual(['accepted'])
})

it.each([
  ['an operator has decided already', (id: string) => { db().machines.find(one => one.id === id)!.onState = MachineState.open }],
  ['it was deleted', (id: string) => { db().machines = db().machines.filter(one => one.id !== id) }],
])('the server makes no decision when %s', (_, happen) => {
  const { machine, decisions } = setUp()
  happen(machine.id)
  vi.advanceTimersByTime(approvalDelay)
  expect(decisions).toEqual([])
})
