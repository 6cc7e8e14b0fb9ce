/*
 * Checks `handIn` on a fake clock. `setUp` gives the village's first machine a price that is too
 * high and hands it in, with callbacks that write down what is decided. The tests then move the
 * clock and look at the machine's state and at that list.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { MachineState } from '../../src/domain/machine'
import './app'
import { handIn, reviewTime } from './review'
import { db, resetVillage } from './village'

beforeEach(() => {
  resetVillage()
  vi.useFakeTimers()
})
afterEach(() => void vi.useRealTimers())

/** A machine that waits, and what the village's operator has decided about it. */
function setUp() {
  const machine = db().machines[0]!
  const decisions: string[] = []
  const review: Parameters<typeof handIn<'machines'>>[2] = {
    isWaiting: one => one.onState === MachineState.inReview,
    // Prices above 500 are objected to, so 900 ends as rejected and 60 as accepted.
    objection: one => (Number(one.rentalUnitPrice) > 500 ? '价格太高' : ''),
    decide(one, objection) {
      one.onState = objection ? MachineState.rejected : MachineState.open
      decisions.push(objection || 'accepted')
    },
  }
  const submit = (price: number) => {
    Object.assign(machine, { rentalUnitPrice: price, onState: MachineState.inReview })
    handIn('machines', machine.id, review)
  }
  submit(900)
  return { machine, decisions, submit }
}

it('a record is judged after a while, with what speaks against it', () => {
  const { machine, decisions } = setUp()
  vi.advanceTimersByTime(reviewTime - 1)
  expect(machine.onState).toBe(MachineState.inReview)
  vi.advanceTimersByTime(1)
  expect([machine.onState, decisions]).toEqual([MachineState.rejected, ['价格太高']])
})

it('one that is handed in again meanwhile is judged once, as it then stands', () => {
  const { decisions, submit } = setUp()
  vi.advanceTimersByTime(reviewTime / 2)
  submit(60)
  // The second handing-in came at 10 s, so its timer ends at 30 s. The first timer ends at 20 s,
  // within this step to 29.999 s, and must do nothing because its turn is no longer the last.
  vi.advanceTimersByTime(reviewTime - 1)
  expect(decisions).toEqual([])
  vi.advanceTimersByTime(reviewTime)
  expect(decisions).toEqual(['accepted'])
})

it.each([
  ['an operator has decided already', (id: string) => { db().machines.find(one => one.id === id)!.onState = MachineState.open }],
  ['it is gone', (id: string) => { db().machines = db().machines.filter(one => one.id !== id) }],
])('a record is left alone when %s', (_, happen) => {
  const { machine, decisions } = setUp()
  happen(machine.id)
  vi.advanceTimersByTime(reviewTime)
  expect(decisions).toEqual([])
})
