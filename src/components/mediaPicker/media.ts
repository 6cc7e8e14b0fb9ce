import { uploadRequest, type FileKey } from '@/utils/request'

/** A picture or a video that the person has picked for a post. It goes to the server only when the post does. */
export interface Medium {
  type: 'image' | 'video'
  /** what its tile shows, and what is uploaded: a file of the phone */
  url: string
  tempPath: string
  uploaded: boolean
  /** the stored path once it is uploaded */
  uploadUrl: string
}

export const toMedium = (type: Medium['type'], path: string): Medium => ({ type, url: path, tempPath: path, uploaded: false, uploadUrl: '' })

/**
 * Uploads side by side what has not been uploaded yet; answers all stored paths in the order of the tiles.
 * It ends with the last upload, also when one has failed: the next time only the missing ones go.
 */
export async function uploadMedia(list: Medium[], key: FileKey): Promise<string> {
  const outcomes = await Promise.allSettled(list.map(async medium => {
    if (medium.uploaded) return
    medium.uploadUrl = await uploadRequest(medium.tempPath, key)
    medium.uploaded = true
  }))
  const failure = outcomes.find(one => one.status === 'rejected')
  if (failure) throw failure.reason
  return list.map(one => one.uploadUrl).join()
}
