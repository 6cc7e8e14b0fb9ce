import { ref, watch } from 'vue'
import { altogether, article } from '@/api/news'
import { addCollection, addLikes, deleteCollect, getDictValueByCodeAndText, queryIsCollect } from '@/api/user'
import { config } from '@/config'
import { loadCleaner } from '@/controls/richText.vue'
import { FavouriteKind, FootprintKind, LikeKind } from '@/domain/mark'
import type { NewsCounts, OwnMarks } from '@/domain/news'
import { onShow, showModal, showToast, useAction, useRetryOnTap, useLoaded, usePage } from '@/kit'
import { me } from '@/store/me'
import { newestOnly } from '@/utils/newest'
import { useComments } from './comments'

/** The article of a page with its comments and counts and the user's like and favourite, in the app and on the shared web page. */
export function useArticle() {
  const { id } = usePage<{ id: string }>().query
  const news = useLoaded(async () => {
    const [answer] = await Promise.all([article({ associationNumber: id, browseType: FootprintKind.news, createBy: me.id }), loadCleaner()])
    return answer
  })
  const comments = id === config.noticeArticleId ? undefined : useComments(id, load)

  /** names of the labels; the first has code 1 */
  const labels = ref<string[]>([])
  const loadLabels = useRetryOnTap(async () => {
    const texts: unknown = await getDictValueByCodeAndText({ code: 'information_labels', codeText: '1,2,3,4,5' })
    if (typeof texts === 'string') labels.value = texts.split(',')
  })

  const counts = ref<NewsCounts>({ sharingCount: 0, likeCount: 0, collectionCount: 0 })
  const newestCounts = newestOnly()
  const loadCounts = useRetryOnTap(async () => {
    counts.value = await newestCounts(altogether({ newsId: id }))
  })

  const userAndAuthor = () => ({ createBy: me.id, followPeopleId: news.value.value!.createBy })
  /** whether the user likes the article and has it in their favourites */
  const marks = ref<Partial<OwnMarks>>({})
  const newestMarks = newestOnly()
  const loadMarks = useRetryOnTap(async () => {
    marks.value = await newestMarks(queryIsCollect({ informationNumber: id, ...userAndAuthor() }))
  })
  watch(news.value, one => one && void loadMarks())

  async function load() {
    void loadCounts()
    if (!labels.value.length) void loadLabels()
    void comments?.load()
    await news.load()
  }
  void load()
  // Another user may have logged in while the page was covered
  onShow(() => {
    if (news.value.value) void loadMarks()
  })

  /** Adds the like or favourite, or removes it after a confirmation. */
  async function toggle(mark: 'likeStatus' | 'collectStatus', words: { done: string; ask: string }, add: () => Promise<unknown>) {
    const isAdding = !marks.value[mark]
    try {
      if (isAdding) await add()
      else if (!await showModal({ title: '提示', message: words.ask })) return
      else await deleteCollect({ informationNumber: id, ...userAndAuthor(), likeStatus: mark === 'likeStatus' ? 'Y' : 'N' })
      marks.value = { ...marks.value, [mark]: isAdding }
      // Adding 1 could be wrong: if `marks` had not loaded yet, the server may have counted this user before
      void loadCounts()
      showToast(isAdding ? words.done : '已取消')
    } finally {
      void loadMarks()
    }
  }

  return {
    id,
    // A retry also reloads comments, labels and counts
    news: { ...news, load },
    /** undefined for the platform's notice, which has no comments */
    comments,
    labels,
    counts,
    marks,
    toggleLike: useAction(() => toggle('likeStatus', { done: '已点赞', ask: '确定取消点赞吗?' },
      () => addLikes({ likeType: LikeKind.news, likeAssociation: id, createBy: me.id }))),
    toggleFavourite: useAction(() => toggle('collectStatus', { done: '收藏成功', ask: '确定取消收藏吗?' },
      () => addCollection({ informationNumber: id, createBy: me.id, type: `${FavouriteKind.news}` }))),
  }
}

export type Article = ReturnType<typeof useArticle>
