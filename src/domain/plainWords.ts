/** What dictation writes for words of the farm that sound the same, and what people say at home, by what it means. */
const meanings: [RegExp, string][] = [
  [/[雨语]米/g, '玉米'], [/话费(?=.{0,6}[袋吨斤包])/g, '化肥'], [/[悬弦]耕/g, '旋耕'], [/砖家/g, '专家'], [/图地/g, '土地'],
  [/俺们?/g, '我'], [/恁/g, '你'], [/咋(?!样)/g, '怎么'], [/[弄整]啥/g, '干什么'], [/啥/g, '什么'],
]

/** A sentence in the words that the rules know. For reading only: what people have said is shown and kept as they said it. */
export const inPlainWords = (text: string) => meanings.reduce((words, [form, meaning]) => words.replace(form, meaning), text)
