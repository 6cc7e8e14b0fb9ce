/** Filters of the variety list. An empty text means that nothing is chosen. */
export const emptyFilter = () => ({
  /** one of the ranges offered, such as "2000-2010" */
  years: '',
  /** first and last year that the user typed, in place of `years` */
  from: '',
  to: '',
  withdrawn: '',
  modified: '',
})

export type VarietyFilter = ReturnType<typeof emptyFilter>

const codes: Record<string, string> = { 退出审定: '1', 未退出审定: '2', 转基因: '1', 非转基因: '2' }

export const filterParams = ({ years, from, to, withdrawn, modified }: VarietyFilter) => ({
  date: from || to ? `${from}-${to}` : years,
  exitNot: codes[withdrawn] ?? '',
  geneticallyModified: codes[modified] ?? '',
})
