import { MachineState } from './machine'

const { inReview, paused, open, working, inRepair, rejected, takenDown } = MachineState

/** What operators read about machines in each state, in the order of their tabs. */
export const managedMachineStates: { state: MachineState; text: string }[] = [
  { state: inReview, text: '待审核' },
  { state: paused, text: '已停用' },
  { state: open, text: '闲置中' },
  { state: working, text: '作业中' },
  { state: takenDown, text: '已下架' },
  { state: rejected, text: '审核未通过' },
  { state: inRepair, text: '维护中' },
]

/** How operators move a machine from state to state, in the order of their menu. */
export const machineSteps: { action: string; from: MachineState[]; to: MachineState }[] = [
  { action: '下架', from: [paused, working], to: takenDown },
  { action: '开始接单', from: [paused], to: open },
  { action: '暂停接单', from: [open, working], to: paused },
  { action: '上架并接单', from: [takenDown], to: open },
]
