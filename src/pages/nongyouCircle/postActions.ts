import { ref } from 'vue'
import { reportChat, wordVerification } from '@/api/chat'
import {
  deleteCollectOrFollowOrLike, informationCollection, informationLikes, nongyouCircleCommentAdd, nongyouCircleCommentDelete, nongyouCircleDelete,
  selectNongyouCircleById,
} from '@/api/circle'
import { useQuestion } from '@/controls/question'
import { randomId } from '@/domain/chat'
import { addName, type NongyouCircleComment, removeName } from '@/domain/circle'
import { FavouriteKind, LikeKind } from '@/domain/mark'
import { ReportKind } from '@/domain/report'
import { chinaTime } from '@/domain/time'
import { emitAppEvent, showToast, useAction, usePage } from '@/kit'
import { recordsOf } from '@/kit/records'
import { draftKey, drafts, setDraft } from '@/store/drafts'
import { me } from '@/store/me'
import { afterComposition } from '@/utils/composition'
import { useDraft } from '@/utils/draft'
import { sendOnce } from '@/utils/sendOnce'
import type { ShownPost } from './posts'

/**
 * What users can do with posts and their comments: like, comment, report, share, delete. `postPopups` draws the popups.
 * The page passes `findPost`, because its posts may have been reloaded before a response arrives, and `reload`, which loads them again.
 */
export function usePostActions(findPost: (id: string) => ShownPost | undefined, reload: () => Promise<unknown>) {
  const page = usePage()

  /** id of the post whose menu is open */
  const menuPostId = ref('')
  const popup = ref<'' | 'comment' | 'report' | 'share'>('')
  /** the post that the open popup is about */
  const post = ref<ShownPost>()
  /** the comment that the open popup is about; without one it is about the post itself */
  const comment = ref<NongyouCircleComment>()
  const placeOf = (ofPost?: ShownPost, ofComment?: NongyouCircleComment) => `comment on ${ofPost?.id} ${ofComment?.id ?? ''}`
  const commentText = useDraft(() => placeOf(post.value, comment.value))
  /** stored path of the video that is playing */
  const playingVideo = ref('')

  function openPopup(name: typeof popup.value, ofPost: ShownPost, ofComment?: NongyouCircleComment) {
    closeMenu()
    post.value = ofPost
    comment.value = ofComment
    popup.value = name
  }

  function closeMenu() {
    menuPostId.value = ''
  }

  function cancelPopup() {
    closeMenu()
    popup.value = ''
    commentText.value = ''
  }

  const removeLike = (id: string) => deleteCollectOrFollowOrLike({ createBy: me.id, informationNumber: id, likeStatus: 'Y', followPeopleId: '' })

  const toggleLike = useAction(async ({ id, likeLogo }: ShownPost) => {
    closeMenu()
    const likes = !likeLogo
    await (likes ? informationLikes({ likeType: LikeKind.post, likeAssociation: id, createBy: me.id }) : removeLike(id))
    const shown = findPost(id)
    // If the list was reloaded meanwhile, it has counted this like already
    if (!shown || Boolean(shown.likeLogo) === likes) return
    shown.likeLogo = Number(likes)
    shown.number = Number(shown.number) + (likes ? 1 : -1)
    shown.realnames = (likes ? addName : removeName)(shown.realnames, me.realname)
    const others = shown.userList?.filter(one => one.id !== me.id) ?? []
    shown.userList = likes ? [{ id: me.id, avatar: me.avatar }, ...others] : others
  }, 'each')

  const toggleCommentLike = useAction(async (ofPost: ShownPost, { id, commentLikeLogo }: NongyouCircleComment) => {
    closeMenu()
    const likes = !commentLikeLogo
    await (likes ? informationLikes({ likeType: LikeKind.comment, likeAssociation: id, createBy: me.id }) : removeLike(id))
    const shown = findPost(ofPost.id)?.commentList.find(one => one.id === id)
    if (shown) shown.commentLikeLogo = Number(likes)
  }, 'each')

  const toggleFavourite = useAction(async ({ id, collectLogo }: ShownPost) => {
    closeMenu()
    const isFavourite = !collectLogo
    let message = '已取消收藏'
    if (isFavourite) message = await informationCollection({ informationNumber: id, createBy: me.id, type: FavouriteKind.post })
    else await deleteCollectOrFollowOrLike({ createBy: me.id, informationNumber: id, likeStatus: 'N' })
    showToast(message, { duration: 800 })
    const shown = findPost(id)
    if (shown) shown.collectLogo = Number(isFavourite)
  }, 'each')

  async function removeComment(postId: string, id: string) {
    const message = await nongyouCircleCommentDelete({ id })
    const shown = findPost(postId)
    if (shown) shown.commentList = shown.commentList.filter(one => one.id !== id)
    return message
  }

  /** Closes the input at once. If sending fails, the text is in the input again when it opens the next time. */
  const sendComment = useAction(async () => {
    popup.value = ''
    const articleId = post.value!.id
    const repliedTo = comment.value
    const place = placeOf(post.value, repliedTo)
    // They may log out before the answer
    const writer = me.id
    const draft = useDraft(place, writer)
    const text = draft.value
    // The storage keeps it until the answer, in case the phone ends the app before
    drafts.delete(draftKey(place, writer))
    const sent: NongyouCircleComment = {
      id: randomId(),
      articleId,
      replyId: repliedTo?.id ?? '',
      comment: text,
      replyPersonId: repliedTo?.replyPersonId ?? '',
      replyPerson: repliedTo?.commentator ?? '',
      commentator: me.realname,
      commentatorAvatar: me.avatar,
      commentLikeLogo: 0,
    }
    let { id } = sent
    try {
      id = await sendOnce(place, text, async () => {
        await wordVerification({ data: text })
        await nongyouCircleCommentAdd(sent)
        return id
      }, async (terms, isNew) => {
        const { commentList } = await selectNongyouCircleById({ id: articleId, userId: me.id })
        // In a listed comment `replyPersonId` is the id of its author
        const found = recordsOf<NongyouCircleComment>(commentList)
          .find(one => one.replyPersonId === me.id && (one.replyId ?? '') === sent.replyId && one.comment === terms && isNew(one))
        return found && { answer: found.id, terms, withdraw: () => removeComment(articleId, found.id) }
      })
    } catch (error) {
      afterComposition(() => (draft.value = text + draft.value))
      throw error
    }
    // Now it can forget it, or keep what the user has written since
    setDraft(draftKey(place, writer), draft.value)
    const comments = findPost(articleId)?.commentList
    if (!comments?.some(one => one.id === id)) comments?.push({ ...sent, id, replyPersonId: me.id, createTime: chinaTime().format('YYYY-MM-DD HH:mm:ss') })
  })

  /** Asks before the post, or one of its comments, is deleted. */
  const removal = useQuestion(async ({ id, commentOn }: { id: string; commentOn?: string; text: string }, close) => {
    const message = commentOn ? await removeComment(commentOn, id) : await nongyouCircleDelete({ id })
    close()
    showToast(message, { duration: 800 })
    if (!commentOn) emitAppEvent('postDeleted', id)
  }, async ({ id, commentOn }) => {
    await reload()
    return commentOn ? findPost(commentOn)?.commentList.find(one => one.id === id) : findPost(id)
  })

  async function sendReport(reason: string, reportContent: string) {
    if (!reason && !reportContent) return showToast('请选择或输入举报理由', { duration: 1200 })
    await reportChat({ reportContent, reason, orderId: (comment.value ?? post.value!).id, type: comment.value ? ReportKind.postComment : ReportKind.post })
    showToast('举报成功', { duration: 800 })
  }

  return {
    menuPostId, popup, post, comment, commentText, playingVideo,
    toggleMenu: ({ id }: ShownPost) => void (menuPostId.value = menuPostId.value ? '' : id),
    closeMenu, cancelPopup,
    toggleLike, toggleCommentLike, toggleFavourite,
    /** Opens the input for a comment on the post, or for a reply to `repliedTo`. */
    openCommentInput: (ofPost: ShownPost, repliedTo?: NongyouCircleComment) => openPopup('comment', ofPost, repliedTo),
    sendComment,
    removal,
    askDelete({ id, content }: ShownPost, ofComment?: NongyouCircleComment) {
      closeMenu()
      removal.ask(ofComment ? { id: ofComment.id, commentOn: id, text: ofComment.comment } : { id, text: content })
    },
    openReport: (ofPost: ShownPost, ofComment?: NongyouCircleComment) => openPopup('report', ofPost, ofComment),
    sendReport,
    openShare: (ofPost: ShownPost) => openPopup('share', ofPost),
    openChat({ createBy, realName }: ShownPost) {
      closeMenu()
      page.navigateTo('/pages/chatPages/chatPersonal/chatPersonal', { toUser: createBy, name: realName, isType: 1 })
    },
    openEditor({ id }: ShownPost) {
      closeMenu()
      page.navigateTo('/pages/nongyouCircle/releaseNongyouCircle', { id })
    },
    playVideo({ videos }: Pick<ShownPost, 'videos'>) {
      closeMenu()
      playingVideo.value = videos
    },
  }
}

export type PostActions = ReturnType<typeof usePostActions>
