import { Failed } from '@/utils/outcome'
import { sendFile } from '@/utils/request'
import { config } from '.'

/** Uploads for the merchant's and the operator's forms; answers the stored path, or an empty text when it failed. */
export async function uploadFile({ filePath, formData = {} }: { filePath: string; formData?: object }): Promise<string> {
  try {
    const reply = await sendFile('merchant/common/upload', filePath, formData)
    return reply.success ? (reply.message ?? '') : ''
  } catch (error) {
    if (error instanceof Failed) return ''
    throw error
  }
}

/** Full addresses of files → their stored paths in one text. */
export function passProcessTheFile(urls: string[]): string {
  return urls.map(url => url.split(config.baseURL1)[1] ?? '').join(',')
}

/** Stored paths in one text → full addresses. */
export function connectProcessTheFile(paths: string | null | undefined, base: string): string[] {
  return (paths ?? '').split(',').map(path => path.trim()).filter(Boolean).map(path => base + path)
}
