import { reactive, ref } from 'vue'
import type { PostForm } from '@/domain/circle'
import { showToast, useAction, usePage } from '@/kit'
import { me } from '@/store/me'
import { changeSaver } from '@/utils/changes'
import { storedUrls } from '@/utils/stored'
import { changeImageValue } from '@/utils/tools'

export const maxPictures = 9

/** State of the form in which a post is written or edited. `postFields` draws it; the page sends the post. */
export function usePostForm(post: PostForm) {
  const page = usePage()
  const { id, content, position, longitude, latitude, state } = post
  const form = reactive({ content, position, longitude, latitude, state })

  const kind = post.videos ? 'video' : post.images ? 'pictures' : 'words'
  const pictures = ref(storedUrls(post.images))
  const video = ref(id && post.videos || '')
  // The server needs a moment to create the cover picture of a new video
  if (!id) page.later(800, () => (video.value ||= post.videos))
  const uploading = ref(false)

  /** Message for the first missing field, or an empty text. */
  function missingField() {
    if (!form.content) return '请输入内容'
    if (kind === 'video' && !video.value) return '请上传视频'
    return kind === 'pictures' && !pictures.value.length ? '请上传图片' : ''
  }

  const editedPost = (): PostForm => ({
    ...form, images: changeImageValue(pictures.value), videos: video.value, ...id && { id, createBy: me.id },
  })

  const saveChanges = changeSaver(editedPost)

  return {
    form, kind, pictures, video, uploading, editedPost,
    /** Sends the position of a post without a place, too: it's empty then. */
    saveChanges: <Answer>(read: () => Promise<PostForm | undefined>, send: (post: PostForm) => Promise<Answer>) =>
      saveChanges(read, edited => send({ ...edited, longitude: edited.longitude ?? '', latitude: edited.latitude ?? '' })),
    /** Runs `request` if no field is missing. Further taps are ignored until the request has ended. */
    submit: useAction(async (request: () => Promise<void>) => {
      const missing = missingField()
      if (missing) showToast(missing, { duration: 800 })
      else await request()
    }),
    async leave(message: string) {
      showToast(message, { icon: 'success', duration: 800 })
      await page.wait(800)
      page.navigateBack()
    },
  }
}

export type PostFormState = ReturnType<typeof usePostForm>
