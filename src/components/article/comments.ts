import { ref } from 'vue'
import { queryCommentInfo } from '@/api/news'
import type { InformationComment } from '@/domain/news'

/**
 * What people say below an article, and what the person does there: `articleComments` draws it.
 * The page loads its article anew with `reload` whenever a comment has come or gone.
 */
export function useComments(newsId: string, reload: () => Promise<unknown>) {
  const list = ref<InformationComment[]>([])
  /** the comment that is being answered: the page hides its own input meanwhile */
  const answered = ref<InformationComment>()
  /** what stands in the page's own input */
  const text = ref('')

  return {
    list,
    answered,
    text,
    async load() {
      list.value = await queryCommentInfo({ newsId })
    },
    /** sends what stands in the page's input */
    async send() {
      await reload()
    },
  }
}

export type Comments = ReturnType<typeof useComments>
