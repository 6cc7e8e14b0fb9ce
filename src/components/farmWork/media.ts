import { ref } from 'vue'
import { showLoading, showToast } from '@/kit'
import { Failed, SignedOut } from '@/utils/outcome'
import { uploadRequest, type FileKey } from '@/utils/request'

export interface Medium {
  type: 'image' | 'video'
  /** the file of the phone */
  tempPath: string
  /** its stored path, once it is uploaded */
  uploadUrl: string
}

/** The pictures and the video of a post. They go to the server only when the post does. */
export function useMedia(key: FileKey) {
  const mediaList = ref<Medium[]>([])
  const uploading = ref(false)

  const missing = () => mediaList.value.filter(one => !one.uploadUrl)
  async function send(medium: Medium) {
    medium.uploadUrl = await uploadRequest(medium.tempPath, key)
    if (!medium.uploadUrl) throw new Error()
  }

  /**
   * Uploads side by side what the server lacks; answers all stored paths in the order of the tiles, joined by ",".
   * Nothing: one has failed, and the person has read why. What has arrived never goes again.
   */
  async function upload(): Promise<string | undefined> {
    uploading.value = true
    const done = showLoading('上传中...')
    try {
      // Tiles may come and go meanwhile
      while (missing().length) {
        const outcomes = await Promise.allSettled(missing().map(send))
        const failed = outcomes.find(one => one.status === 'rejected')
        if (!failed) continue
        // The person has just seen the login page, or is not there any more
        if (failed.reason instanceof SignedOut) return undefined
        const reason = failed.reason instanceof Failed ? '暂无网络连接' : failed.reason.message
        showToast(reason ? `文件上传失败: ${reason}` : '上传失败，请重试')
        return undefined
      }
      return mediaList.value.map(one => one.uploadUrl).join()
    } finally {
      done()
      uploading.value = false
    }
  }

  return { mediaList, uploading, upload }
}
