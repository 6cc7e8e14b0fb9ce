import { ref } from 'vue'
import { reportChat, wordVerification } from '@/api/chat'
import {
  deleteCollectOrFollowOrLike, informationCollection, informationLikes, nongyouCircleCommentAdd, nongyouCircleCommentDelete, nongyouCircleDelete,
} from '@/api/circle'
import { randomId } from '@/domain/chat'
import { addName, type NongyouCircleComment, removeName } from '@/domain/circle'
import { FavouriteKind, LikeKind } from '@/domain/mark'
import { ReportKind } from '@/domain/report'
import { emitAppEvent, showToast, useAction, usePage } from '@/kit'
import { me } from '@/store/me'
import { useDraft } from '@/utils/draft'
import type { ShownPost } from './posts'


/**
 * What a person does with posts and their comments; `PostPopups` draws what opens on the way.
 * The page may have loaded anew before an answer comes: `find` gives the post as it is shown by then.
 */
export function usePostActions(find: (id: string) => ShownPost | undefined) {
  const page = usePage()

  /** id of the post whose menu is open */
  const menu = ref('')
  /** what lies open over the page */
  const popup = ref<'' | 'comment' | 'delete' | 'report' | 'share'>('')
  const post = ref<ShownPost>()
  const comment = ref<NongyouCircleComment>()
  const words = useDraft('post comment')
  /** stored path of the video that plays */
  const video = ref('')

  function open(what: typeof popup.value, about: ShownPost, of?: NongyouCircleComment) {
    menu.value = ''
    post.value = about
    comment.value = of
    popup.value = what
  }

  const closeMenu = () => void (menu.value = '')

  function dismiss() {
    popup.value = menu.value = words.value = ''
  }

  const undo = (id: string) => deleteCollectOrFollowOrLike({ createBy: me.id, informationNumber: id, likeStatus: 'Y', followPeopleId: '' })

  /** Likes a post, or no longer. A second tap before the answer counts for nothing. */
  const like = useAction(async ({ id, likeLogo }: ShownPost) => {
    menu.value = ''
    const likes = !likeLogo
    await (likes ? informationLikes({ likeType: LikeKind.post, likeAssociation: id, createBy: me.id }) : undo(id))
    const now = find(id)
    if (!now || Boolean(now.likeLogo) === likes) return
    now.likeLogo = Number(likes)
    now.number = Number(now.number) + (likes ? 1 : -1)
    now.realnames = (likes ? addName : removeName)(now.realnames, me.realname)
    const others = now.userList?.filter(one => one.id !== me.id) ?? []
    now.userList = likes ? [{ id: me.id, avatar: me.avatar }, ...others] : others
  }, 'none')

  const likeComment = useAction(async (about: ShownPost, { id, commentLikeLogo }: NongyouCircleComment) => {
    menu.value = ''
    const likes = !commentLikeLogo
    await (likes ? informationLikes({ likeType: LikeKind.comment, likeAssociation: id, createBy: me.id }) : undo(id))
    const now = find(about.id)?.commentList.find(one => one.id === id)
    if (now) now.commentLikeLogo = Number(likes)
  }, 'none')

  /** Puts a post among the favourites, or takes it out. */
  const keep = useAction(async ({ id, collectLogo }: ShownPost) => {
    const keeps = !collectLogo
    const createBy = me.id
    const told = keeps
      ? await informationCollection({ informationNumber: id, createBy, type: FavouriteKind.post })
      : (await deleteCollectOrFollowOrLike({ createBy, informationNumber: id, likeStatus: 'N' }), '已取消收藏')
    showToast(told, { duration: 800 })
    menu.value = ''
    const now = find(id)
    if (now) now.collectLogo = Number(keeps)
  })

  /** the comment that no answer has come for */
  let lost: NongyouCircleComment | undefined

  /** The input closes at once; what does not arrive stands in it the next time. */
  const sendComment = useAction(async () => {
    if (popup.value !== 'comment') return
    popup.value = ''
    const articleId = post.value!.id
    const answered = comment.value
    const text = words.value
    words.value = ''
    const sent: NongyouCircleComment = {
      id: randomId(),
      articleId,
      replyId: answered?.id ?? '',
      comment: text,
      replyPersonId: answered?.replyPersonId ?? '',
      replyPerson: answered?.commentator ?? '',
      commentator: me.realname,
      commentatorAvatar: me.avatar,
      commentLikeLogo: 0,
    }
    // It may stand there already, under the id of the first time
    if (lost?.articleId === articleId && lost.replyId === sent.replyId && lost.comment === text) sent.id = lost.id
    lost = sent
    try {
      await wordVerification({ data: text })
      await nongyouCircleCommentAdd(sent)
    } catch (error) {
      words.value = text + words.value
      throw error
    }
    lost = undefined
    const comments = find(articleId)?.commentList
    if (!comments?.some(one => one.id === sent.id)) comments?.push({ ...sent, replyPersonId: me.id, createTime: '刚刚' })
  }, 'none')

  const confirmDelete = useAction(async () => {
    const { id } = post.value!
    const gone = comment.value
    const told = gone ? await nongyouCircleCommentDelete({ id: gone.id }) : await nongyouCircleDelete({ id })
    popup.value = ''
    showToast(told, { duration: 800 })
    const now = find(id)
    if (!gone) emitAppEvent('postDeleted', id)
    else if (now) now.commentList = now.commentList.filter(one => one.id !== gone.id)
  })

  async function sendReport(reason: string, reportContent: string) {
    if (!reason && !reportContent) return showToast('请选择或输入举报理由', { duration: 1200 })
    await reportChat({ reportContent, reason, orderId: (comment.value ?? post.value!).id, type: comment.value ? ReportKind.postComment : ReportKind.post })
    showToast('举报成功', { duration: 800 })
  }

  return {
    menu, popup, post, comment, words, video,
    toggleMenu: ({ id }: ShownPost) => void (menu.value = menu.value ? '' : id),
    closeMenu, dismiss,
    like, likeComment, keep,
    /** opens the input for a comment on the post, or for an answer to a comment */
    write: (about: ShownPost, answered?: NongyouCircleComment) => open('comment', about, answered),
    sendComment,
    /** asks before a post or a comment is deleted */
    remove: (about: ShownPost, of?: NongyouCircleComment) => open('delete', about, of),
    confirmDelete,
    report: (about: ShownPost, of?: NongyouCircleComment) => open('report', about, of),
    sendReport,
    share: (about: ShownPost) => open('share', about),
    chat({ createBy, realName }: ShownPost) {
      menu.value = ''
      page.navigateTo('/pages/chatPages/chatPersonal/chatPersonal', { toUser: createBy, name: realName, isType: 1 })
    },
    edit({ id }: ShownPost) {
      menu.value = ''
      page.navigateTo('/pages/nongyouCircle/releaseNongyouCircle', { id })
    },
    play({ videos }: Pick<ShownPost, 'videos'>) {
      menu.value = ''
      video.value = videos
    },
  }
}

export type PostActions = ReturnType<typeof usePostActions>
