import { reactive } from 'vue'
import { selectNongyouCircleById } from '@/api/circle'
import { onAppEvent, useLoaded, usePage } from '@/kit'
import { me } from '@/store/me'
import { usePostActions } from './postActions'
import { shownPost } from './posts'

/** Loads the post of a detail page. */
export function useOnePost() {
  const { id } = usePage<{ id: string }>().query
  const post = useLoaded(async () => {
    const answer = await selectNongyouCircleById({ id, userId: me.id })
    return answer.id ? reactive(shownPost(answer)) : undefined
  })
  void post.load()
  // Sent when the author has edited the post
  onAppEvent('refreshData', post.load)
  /** Unlike a mere `load`, this forgets a post that can't be loaded any more. */
  async function reload() {
    post.value.value = undefined
    await post.load()
  }
  return { post, actions: usePostActions(() => post.value.value, reload) }
}
