import { config } from '@/config'
import { connectProcessTheFile } from '@/config/api'

/** Returns the full addresses for stored paths that are joined by ",". */
export const storedUrls = (paths?: string | null) => connectProcessTheFile(paths, config.baseURL1)

/** Returns the address of the first picture, or `otherwise` if there is none. */
export const firstPicture = (paths?: string | null, otherwise = '') => storedUrls(paths)[0] ?? otherwise
