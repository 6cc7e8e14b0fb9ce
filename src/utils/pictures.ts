import { pickFiles } from '@/device/media'
import { requestPermission } from '@/device/permission'
import { config } from '@/config'
import { showActionSheet, showLoading, showToast } from '@/kit'
import { Failed } from './outcome'
import { uploadRequest, type FileKey } from './request'

/** Lets the person pick pictures, from the album or, where the feature allows it, with the camera. */
export async function pickPictures(count: number, camera: boolean): Promise<string[]> {
  const source = camera ? await showActionSheet(['拍照', '从相册选择']) : 1
  if (source < 0 || await requestPermission(source === 0 ? 'camera' : 'album') !== 'granted') return []
  const files = await pickFiles({ kind: 'image', count, camera: source === 0 })
  return files.map(file => file.tempFilePath)
}

/** Uploads a picked picture in sight of the person; answers its full address, or nothing if it did not arrive. */
export async function uploadPicture(filePath: string, key: FileKey): Promise<string | undefined> {
  const done = showLoading('上传中')
  try {
    const path = await uploadRequest(filePath, key)
    showToast('上传成功', { icon: 'success', duration: 1000 })
    return config.baseURL1 + path
  } catch (error) {
    // A refusal has said why
    if (error instanceof Failed) showToast('暂无网络连接')
    return undefined
  } finally {
    done()
  }
}
