import { reactive } from 'vue'
import { selectNongyouCircleById } from '@/api/circle'
import { onAppEvent, useLoaded, usePage } from '@/kit'
import { me } from '@/store/me'
import { usePostActions } from './postActions'
import { shownPost } from './posts'

/** The post that a page was opened for, in the app and for whoever has its link. */
export function useOnePost(timeOf?: Parameters<typeof shownPost>[1]) {
  const { id } = usePage<{ id: string }>().query
  const post = useLoaded(async () => {
    const answer = await selectNongyouCircleById({ id, userId: me.id })
    return answer.id ? reactive(shownPost(answer, timeOf)) : undefined
  })
  void post.load()
  // Its author has mended it
  onAppEvent('refreshData', post.load)
  return { post, actions: usePostActions(() => post.value.value) }
}
