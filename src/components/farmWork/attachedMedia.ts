import { ref } from 'vue'
import type { FileKey } from '@/domain/fileKey'
import { showToast } from '@/kit'
import { Failed, LoginRequired } from '@/kit/outcome'
import { showUploading } from '@/utils/pictures'
import { uploadRequest } from '@/utils/request'

export interface Medium {
  type: 'image' | 'video'
  /** path of the file on the phone */
  tempPath: string
  /** stored path, empty until the file is uploaded */
  uploadUrl: string
}

/** Pictures and video of a form. They are uploaded when the user submits the form. */
export function useMedia(key: FileKey) {
  const mediaList = ref<Medium[]>([])
  const uploading = ref(false)

  const notUploaded = () => mediaList.value.filter(one => !one.uploadUrl)
  async function send(medium: Medium) {
    medium.uploadUrl = await uploadRequest(medium.tempPath, key)
    if (!medium.uploadUrl) throw new Error()
  }

  /**
   * Uploads all files that aren't on the server yet, and returns all stored paths joined by ",".
   * Returns `undefined` if an upload failed; a toast has then shown the reason. A retry uploads only the missing files.
   */
  async function upload(): Promise<string | undefined> {
    uploading.value = true
    const done = showUploading(notUploaded().map(one => one.tempPath), '上传中...')
    try {
      // The user may add or remove files during the upload
      while (notUploaded().length) {
        const outcomes = await Promise.allSettled(notUploaded().map(send))
        const failed = outcomes.find(one => one.status === 'rejected')
        if (!failed) continue
        // The login page has opened, so a message isn't needed
        if (failed.reason instanceof LoginRequired) return undefined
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
