import { computed, ref } from 'vue'
import { addComments, delComment, queryCommentInfo, queryCommentLikeSonInfo } from '@/api/news'
import { useQuestion } from '@/controls/question'
import type { InformationComment } from '@/domain/news'
import { showToast, useAction, useLoaded, usePage } from '@/kit'
import { globalData } from '@/store/globalData'
import { me } from '@/store/me'
import { removeSent } from '@/utils/composition'
import { useDraft } from '@/utils/draft'
import { newestOnly } from '@/utils/newest'
import { sendOnce } from '@/utils/sendOnce'

/** The comments below an article, shown by `articleComments`. `reload` reloads the page after a comment was added or deleted. */
export function useComments(newsId: string, reload: () => Promise<unknown>) {
  const page = usePage()

  const loaded = useLoaded(() => queryCommentInfo({ newsId }))

  /** the comment whose replies are shown, all of them if `isWhole` */
  const expanded = ref<{ id: string; replies: InformationComment[]; isWhole: boolean }>()
  const newest = newestOnly()
  // Not locked, because it doesn't finish if the user opens the replies to another comment meanwhile
  const expand = useAction(async (id: string, isWhole: boolean) => {
    const replies = await newest(queryCommentLikeSonInfo({ newsId, parentId: id }))
    expanded.value = { id, replies, isWhole }
  }, 'none')

  /** id of the comment whose menu is open */
  const openMenu = ref('')
  const closeMenu = () => void (openMenu.value = '')

  /** the comment that the user is replying to; the page hides its own input meanwhile */
  const repliedComment = ref<InformationComment>()
  /** text of the page's own input, for a new comment */
  const text = useDraft(`comment ${newsId}`)
  // While the sheet closes, it still shows the last reply
  const replyPlace = computed<string>(before => (repliedComment.value ? `answer ${repliedComment.value.id}` : before ?? ''))
  const replyText = useDraft(replyPlace)

  const send = useAction(async () => {
    const target = repliedComment.value
    const reply = useDraft(replyPlace.value)
    const sentText = text.value
    const sentReply = reply.value
    const commentContent = target ? sentReply : sentText
    if (!commentContent) return
    if (!me.id) return showToast('请先登录')
    const parentId = target && (target.parentId || target.id)
    const add = () => addComments({
      informationNumber: newsId,
      commentContent,
      createBy: me.id,
      reviewerLatitude: globalData.location.latitude || 35.230778,
      reviewerLongitude: globalData.location.longitude || 115.502439,
      ...target && { parentId, respondent: target.createBy },
    })
    await sendOnce(`comment on ${newsId} ${parentId}`, commentContent, add, async (terms, isNew) => {
      const comments = await (parentId ? queryCommentLikeSonInfo({ newsId, parentId }) : queryCommentInfo({ newsId }))
      const found = comments.find(one => one.createBy === me.id && one.commentContent.trim() === terms.trim() && isNew(one))
      return found && { answer: found, terms, withdraw: () => delComment({ id: found.id }) }
    })
    removeSent(text, sentText)
    removeSent(reply, sentReply)
    if (repliedComment.value === target) repliedComment.value = undefined
    void reload()
    if (parentId) void expand(parentId, true)
  })

  const removal = useQuestion(async ({ id }: InformationComment, close) => {
    close()
    await delComment({ id })
    showToast('已删除', { icon: 'success', duration: 1000 })
    expanded.value = undefined
    void reload()
  })

  return {
    list: computed(() => loaded.value.value ?? []),
    repliedComment,
    text,
    load: loaded.load,
    /** sends the reply if the user is replying, otherwise the new comment */
    send,

    // For `articleComments`
    loaded, expanded, expand, openMenu, closeMenu, replyText, removal,
    report({ id, createBy }: InformationComment) {
      closeMenu()
      page.navigateTo('/pages/information/report/report', { commentId: id, contactInformation: '', createBy, newId: newsId })
    },
  }
}

export type Comments = ReturnType<typeof useComments>
