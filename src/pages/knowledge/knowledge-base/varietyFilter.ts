/** What narrows the varieties; an empty text stands for nothing chosen. */
export const emptyFilter = () => ({
  /** one of the offered spans, or what was typed */
  years: '',
  from: '',
  to: '',
  withdrawn: '',
  modified: '',
})

export type VarietyFilter = ReturnType<typeof emptyFilter>

const codes: Record<string, string> = { 退出审定: '1', 未退出审定: '2', 转基因: '1', 非转基因: '2' }

/** The same as the server takes it. */
export const askedFilter = ({ years, from, to, withdrawn, modified }: VarietyFilter) => ({
  date: from || to ? `${from}-${to}` : years,
  exitNot: codes[withdrawn] ?? '',
  geneticallyModified: codes[modified] ?? '',
})
