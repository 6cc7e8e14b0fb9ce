import { computed, ref } from 'vue'
import { addComments, delComment, queryCommentInfo, queryCommentLikeSonInfo } from '@/api/news'
import type { InformationComment } from '@/domain/news'
import { showToast, useAction, useLoaded, usePage } from '@/kit'
import { globalData } from '@/store/globalData'
import { me } from '@/store/me'
import { useDraft } from '@/utils/draft'
import { newestOnly } from '@/utils/newest'

/**
 * What people say below an article, and what the person does there: `articleComments` draws it.
 * The page loads its article anew with `reload` whenever a comment has come or gone.
 */
export function useComments(newsId: string, reload: () => Promise<unknown>) {
  const page = usePage()

  const loaded = useLoaded(() => queryCommentInfo({ newsId }))

  /** the comment whose answers are shown: the first of them, or all */
  const expanded = ref<{ id: string; answers: InformationComment[]; isWhole: boolean }>()
  const newest = newestOnly()
  const expand = useAction(async (id: string, isWhole: boolean) => {
    const answers = await newest(queryCommentLikeSonInfo({ newsId, parentId: id }))
    expanded.value = { id, answers, isWhole }
  }, 'none')

  /** id of the comment whose menu is open */
  const menu = ref('')
  const closeMenu = () => void (menu.value = '')

  /** the comment that is being answered: the page hides its own input meanwhile */
  const answered = ref<InformationComment>()
  /** what stands in the page's own input */
  const text = useDraft(`comment ${newsId}`)
  const answer = useDraft(`answer ${newsId}`)

  const send = useAction(async () => {
    const target = answered.value
    const written = [text.value, answer.value]
    const commentContent = target ? answer.value : text.value
    if (!commentContent) return
    if (!me.id) return showToast('请先登录')
    const parentId = target && (target.parentId || target.id)
    await addComments({
      informationNumber: newsId,
      commentContent,
      createBy: me.id,
      reviewerLatitude: globalData.location.latitude || 35.230778,
      reviewerLongitude: globalData.location.longitude || 115.502439,
      ...target && { parentId, respondent: target.createBy },
    })
    // What has been typed since stays
    if (text.value === written[0]) text.value = ''
    if (answer.value === written[1]) answer.value = ''
    if (answered.value === target) answered.value = undefined
    void reload()
    if (parentId) void expand(parentId, true)
  })

  /** the comment that is about to be deleted */
  const doomed = ref<InformationComment>()
  const remove = useAction(async () => {
    if (!doomed.value) return
    const { id } = doomed.value
    doomed.value = undefined
    await delComment({ id })
    showToast('已删除', { icon: 'success', duration: 1000 })
    expanded.value = undefined
    void reload()
  })

  return {
    list: computed(() => loaded.value.value ?? []),
    answered,
    text,
    load: loaded.load,
    /** sends what stands in the page's input, or the answer to a comment */
    send,

    // For `articleComments`
    loaded, expanded, expand, menu, closeMenu, answer, doomed, remove,
    report({ id, createBy }: InformationComment) {
      closeMenu()
      page.navigateTo('/pages/information/report/report', { commentId: id, contactInformation: '', createBy, newId: newsId })
    },
  }
}

export type Comments = ReturnType<typeof useComments>
