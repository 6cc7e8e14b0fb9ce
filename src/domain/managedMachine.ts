import { MachineState, ownerStates } from './machine'

const { inReview, paused, open, working, inRepair, rejected, takenDown } = MachineState

/** Operators see other texts for these states than owners. */
const otherNames: Partial<Record<MachineState, string>> = { [paused]: '已停用', [open]: '闲置中' }

/** The states of machines with their texts, in the order of the operators' tabs. */
export const managedMachineStates = [inReview, paused, open, working, takenDown, rejected, inRepair]
  .map(state => ({ state, text: otherNames[state] ?? ownerStates[state].text }))

/** How operators change the state of a machine, in the order of their menu. */
export const machineSteps: { action: string; from: MachineState[]; to: MachineState }[] = [
  { action: '下架', from: [paused, working], to: takenDown },
  { action: '开始接单', from: [paused], to: open },
  { action: '暂停接单', from: [open, working], to: paused },
  { action: '上架并接单', from: [takenDown], to: open },
]
