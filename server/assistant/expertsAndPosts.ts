/*
 * Answers questions about experts and about the villagers' posts, with links or a card of up to
 * three posts. Both searches narrow by a subject from the question and fall back to the general
 * offer if nothing fits.
 */
import { PostState } from '../../src/domain/circle'
import { cropIn } from '../reading/crops'
import { command, sayWithLinks, type AnswerFunction } from './question'

/** Links to experts for the subject of the question, then to all experts. */
export const findExperts: AnswerFunction = ({ db, plain }) => {
  // The subject that stands first in the question wins, whatever its place in the pattern. The
  // crop is read only if none of these occurs; without either, just the general link is offered.
  const [subject] = /[羊牛猪鸡鱼]|果树|大棚|收割机|拖拉机|无人机|盐碱|合同|政策/.exec(plain) ?? [cropIn(plain)]
  const fitting = subject ? db.experts.filter(one => (one.briefIntroduction + one.field).includes(subject)).slice(0, 3) : []
  return sayWithLinks(
    fitting.length ? '这几位专家懂这个，点开就能问：' : '专家都在陌上问诊，挑一位就能问：',
    ...fitting.map(({ name, briefIntroduction, createBy }): [string, string, string] =>
      [`${name}：${briefIntroduction}`, `/pages/medical/specialist/specialist?id=${createBy}`, '问专家']),
    ['陌上问诊', '/pages/medical/medical'],
  )
}

/** The latest posts, or the posts about the crop in the question. */
export const showCircle: AnswerFunction = ({ db, plain }) => {
  // Filtering by state comes first, so that the fallback to all posts can't show a hidden one
  // either.
  const posts = db.posts.filter(one => one.state === PostState.visible)
  const crop = cropIn(plain)
  const about = crop ? posts.filter(one => cropIn(one.content) === crop) : posts
  return command(about.length ? '乡亲们在农友圈里说：' : `还没有人说起${crop}，先看看大家在聊什么：`, {
    commandType: '农友圈',
    commandName: '农友圈',
    page: '/pages/nongyouCircle/nongyouCircle',
    dataList: (about.length ? about : posts).slice(0, 3).map(({ id, content, images, videos }) => ({ id, content, images, videos })),
  })
}

export const postToCircle: AnswerFunction = () => sayWithLinks(
  '写几句话，配上照片，乡亲们都能看到：',
  ['发布到农友圈', '/pages/nongyouCircle/releaseNongyouCircle'], ['农友圈', '/pages/nongyouCircle/nongyouCircle'],
)
