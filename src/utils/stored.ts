import { config } from '@/config'
import { connectProcessTheFile } from '@/config/api'

/** Returns the full addresses for stored paths that are joined by ",". */
export const storedUrls = (paths?: string | null) => connectProcessTheFile(paths, config.baseURL1)

/**
 * Completes addresses that the server sends without its name: of a sound, or of pictures and videos in HTML. Otherwise the browser would
 * look for them on the server that the app was loaded from.
 */
export const withServerName = (text?: string | null) => (text ?? '').replace(/(^| src=")\/(?!\/)/g, `$1${config.baseURL}`)

/** Returns the address of the first picture, or `otherwise` if there is none. */
export const firstPicture = (paths?: string | null, otherwise = '') => storedUrls(paths)[0] ?? otherwise
