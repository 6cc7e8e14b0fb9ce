import { chinaTime } from './time'

/** A task or an announcement for operators. */
export interface ToDoMessage {
  /** such as "审核" or "通知", and "待审核" or "紧急" */
  type_dictText: string
  state_dictText: string
  title: string
  content: string
  createTime: string
}

/** Unit by which statistics are grouped. */
export enum Dimension {
  day = 0,
  month,
  year,
}

/** By `Dimension`: date format, and length of the default range before the current day, month or year. */
export const dimensions = [
  { unit: 'day', form: 'YYYY-MM-DD', before: 7 },
  { unit: 'month', form: 'YYYY-MM', before: 6 },
  { unit: 'year', form: 'YYYY', before: 7 },
] as const

/** Times such as "2026-03-05", "2026-03" or "2026", depending on the dimension. */
export interface Range {
  startTime: string
  endTime: string
  groupByDimension: Dimension
}

export function usualRange(groupByDimension: Dimension): Range {
  const { unit, form, before } = dimensions[groupByDimension]
  return { startTime: chinaTime().subtract(before, unit).format(form), endTime: chinaTime().format(form), groupByDimension }
}

/** Returns undefined for a valid range. For an invalid range the page shows the returned error text, if it isn't empty, and goes back to the default range. */
export function rangeFault({ startTime, endTime, groupByDimension }: Range): string | undefined {
  if (groupByDimension === Dimension.day) return chinaTime(endTime).diff(chinaTime(startTime), 'day') > 10 ? '选择的日期范围不能超过10天' : undefined
  if (groupByDimension === Dimension.month) return chinaTime(endTime).diff(chinaTime(startTime), 'month') > 7 ? '选择的月份范围不能超过7个月' : undefined
  const years = parseInt(endTime) - parseInt(startTime)
  if (years < 0) return '输入的年份不正确'
  if (years > 7) return '输入的年份差距不能超过7年'
  return years ? undefined : ''
}
