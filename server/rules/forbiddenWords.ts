import { refuse } from '../core/on'

const forbidden = ['赌博', '博彩', '刷单', '裸聊', '代开发票', '枪支', '毒品', '高利贷']

/** Refuses an empty text, and one with a forbidden word. */
export function checkWords(text: unknown) {
  const words = typeof text === 'string' ? text : ''
  if (!words) refuse('请输入内容')
  const found = forbidden.find(one => words.replace(/\s/g, '').includes(one))
  if (found) refuse(`内容包含敏感词“${found}”，请修改后再发送`)
}
