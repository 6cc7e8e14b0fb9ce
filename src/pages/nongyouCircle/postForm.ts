import { reactive, ref } from 'vue'
import type { PostForm } from '@/domain/circle'
import { showToast, useAction, usePage } from '@/kit'
import { me } from '@/store/me'
import { storedUrls } from '@/utils/stored'
import { changeImageValue } from '@/utils/tools'

export const mostPictures = 9

/** A post while somebody writes or mends it. `PostFields` draws it, and the page says where it goes. */
export function usePostForm(post: PostForm) {
  const page = usePage()
  const { id, content, position, longitude, latitude, state } = post
  const form = reactive({ content, position, longitude, latitude, state })

  const kind = post.videos ? 'video' : post.images ? 'pictures' : 'words'
  const pictures = ref(storedUrls(post.images))
  const video = ref(id && post.videos || '')
  // The server takes a moment to make the cover of a new video
  if (!id) page.later(800, () => (video.value ||= post.videos))
  const uploading = ref(false)

  function missing() {
    if (!form.content) return '请输入内容'
    if (kind === 'video' && !video.value) return '请上传视频'
    return kind === 'pictures' && !pictures.value.length ? '请上传图片' : ''
  }

  return {
    form, kind, pictures, video, uploading,
    written: (): PostForm => ({
      ...form, images: changeImageValue(pictures.value), videos: video.value, ...id && { id, createBy: me.id },
    }),
    /** One at a time, until the page has gone. */
    send: useAction(async (way: () => Promise<void>) => {
      const lack = missing()
      if (lack) showToast(lack, { duration: 800 })
      else await way()
    }),
    async leave(told: string) {
      showToast(told, { icon: 'success', duration: 800 })
      await page.wait(800)
      page.navigateBack()
    },
  }
}

export type PostDraft = ReturnType<typeof usePostForm>
