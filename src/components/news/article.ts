import { ref, watch } from 'vue'
import { altogether, article } from '@/api/news'
import { addCollection, addLikes, deleteCollect, getDictValueByCodeAndText, queryIsCollect } from '@/api/user'
import { config } from '@/config'
import { FavouriteKind, FootprintKind, LikeKind } from '@/domain/mark'
import type { NewsCounts, OwnMarks } from '@/domain/news'
import { onShow, showModal, showToast, useAction, useBeside, useLoaded, usePage } from '@/kit'
import { me } from '@/store/me'
import { newestOnly } from '@/utils/newest'
import { useComments } from './comments'

/** The article that a page was opened for, in the app and for whoever has its link. */
export function useArticle() {
  const { id } = usePage<{ id: string }>().query
  const news = useLoaded(() => article({ associationNumber: id, browseType: FootprintKind.news, createBy: me.id }))
  const comments = id === config.noticeArticleId ? undefined : useComments(id, load)

  /** what the labels are called, by their codes from 1 on */
  const labels = ref<string[]>([])
  const readLabels = useBeside(async () => {
    const texts: unknown = await getDictValueByCodeAndText({ code: 'information_labels', codeText: '1,2,3,4,5' })
    if (typeof texts === 'string') labels.value = texts.split(',')
  })

  const counts = ref<NewsCounts>({ sharingCount: 0, likeCount: 0, collectionCount: 0 })
  const newestCounts = newestOnly()
  const readCounts = useBeside(async () => {
    counts.value = await newestCounts(altogether({ newsId: id }))
  })

  const person = () => ({ createBy: me.id, followPeopleId: news.value.value!.createBy })
  const marks = ref<Partial<OwnMarks>>({})
  const newestMarks = newestOnly()
  const readMarks = useBeside(async () => {
    marks.value = await newestMarks(queryIsCollect({ informationNumber: id, ...person() }))
  })
  watch(news.value, one => one && void readMarks())

  async function load() {
    void readCounts()
    if (!labels.value.length) void readLabels()
    void comments?.load()
    await news.load()
  }
  void load()
  // Somebody else may have signed in on the way
  onShow(() => {
    if (news.value.value) void readMarks()
  })

  /** Sets a mark, or asks whether to take it back. */
  async function toggle(mark: 'likeStatus' | 'collectStatus', words: { done: string; ask: string }, add: () => Promise<unknown>) {
    const sets = !marks.value[mark]
    try {
      if (sets) await add()
      else if (!await showModal({ title: '提示', message: words.ask })) return
      else await deleteCollect({ informationNumber: id, ...person(), likeStatus: mark === 'likeStatus' ? 'Y' : 'N' })
      marks.value = { ...marks.value, [mark]: sets }
      // Whoever was quicker than their own marks may have set this one before
      void readCounts()
      showToast(sets ? words.done : '已取消')
    } finally {
      void readMarks()
    }
  }

  return {
    id,
    // Loading again after a failure brings all that belongs to the article
    news: { ...news, load },
    /** missing below a notice, on which nobody comments */
    comments,
    labels,
    counts,
    marks,
    like: useAction(() => toggle('likeStatus', { done: '已点赞', ask: '确定取消点赞吗?' },
      () => addLikes({ likeType: LikeKind.news, likeAssociation: id, createBy: me.id }))),
    keep: useAction(() => toggle('collectStatus', { done: '收藏成功', ask: '确定取消收藏吗?' },
      () => addCollection({ informationNumber: id, createBy: me.id, type: String(FavouriteKind.news) }))),
  }
}

export type Article = ReturnType<typeof useArticle>
