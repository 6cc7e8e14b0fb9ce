import { Failed } from '@/kit/outcome'
import { sendFile, type UploadFields } from '@/utils/request'
import { config } from '.'

/** Uploads a file for the forms of merchants and operators. Returns its stored path, or an empty text if that fails. */
export async function uploadFile({ filePath, formData = {} }: { filePath: string; formData?: UploadFields }): Promise<string> {
  try {
    const reply = await sendFile('merchant/common/upload', filePath, formData)
    return reply.success ? (reply.message ?? '') : ''
  } catch (error) {
    if (error instanceof Failed) return ''
    throw error
  }
}

/** Turns full file addresses into stored paths, joined by ",". */
export function passProcessTheFile(urls: string[]): string {
  return urls.map(url => url.split(config.baseURL1)[1] ?? '').join(',')
}

/** Turns stored paths, joined by ",", into full addresses. Files of this phone that are not uploaded yet have one already. */
export function connectProcessTheFile(paths: string | null | undefined, base: string): string[] {
  return (paths ?? '').split(',').map(path => path.trim()).filter(Boolean).map(path => (path.startsWith('blob:') ? path : base + path))
}
