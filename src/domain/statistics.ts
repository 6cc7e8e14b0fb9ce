/** What operators are told: something waits for them, or they should know. All of it is in words. */
export interface ToDoMessage {
  id: string
  /** such as "审核" or "通知", and "待审核" or "紧急" */
  type_dictText: string
  state_dictText: string
  title: string
  content: string
  createTime: string
}

/** By what a range of time is counted. */
export enum Dimension {
  day = 0,
  month,
  year,
}

/** Texts such as "2026-03-05", "2026-03" or "2026", as the dimension wants them. */
export interface Range {
  startTime: string
  endTime: string
  groupByDimension: Dimension
}
