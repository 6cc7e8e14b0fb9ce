import { badStatus, goodStatus } from '@/api/chatBot'
import { type AssistantAnswer, Opinion } from '@/domain/assistant'
import { showToast } from '@/kit'

type Kind = 'good' | 'bad'

export const reasons: Record<Kind, string[]> = {
  good: ['回答准确', '满足要求', '回答优质', '令人惊喜'],
  bad: ['有事实性错误', '时效性差/旧闻', '没有实际帮助', '逻辑错误', '没有理解问题，答非所问', '格式错误/错乱'],
}

const field = { good: 'goodStatus', bad: 'badStatus' } as const

/** Saves one opinion on the server, and restores the old one in the answer if that fails. */
async function save(answer: AssistantAnswer, kind: Kind, status: Opinion, reason: string, feedbackContent: string) {
  const previous = answer[field[kind]]
  answer[field[kind]] = status
  const fields = { recordId: answer.slrSesRecId, status, feedbackContent }
  try {
    await (kind === 'good' ? goodStatus({ ...fields, goodWords: reason }) : badStatus({ ...fields, badWords: reason }))
  } catch (error) {
    answer[field[kind]] = previous
    throw error
  }
}

/** Likes or dislikes an answer, or takes that back. A like takes back an earlier dislike, and the other way round. */
export async function giveOpinion(answer: AssistantAnswer, kind: Kind, reason = '', feedback = '') {
  const other = kind === 'good' ? 'bad' : 'good'
  const status = answer[field[kind]] === Opinion.given ? Opinion.takenBack : Opinion.given
  const saved = save(answer, kind, status, reason, feedback)
  if (status === Opinion.given && answer[field[other]] === Opinion.given) save(answer, other, Opinion.takenBack, reason, feedback).catch(() => {})
  await saved
  showToast(status === Opinion.takenBack ? '已取消' : kind === 'good' ? '点赞成功' : '已踩', { duration: 3000 })
}
