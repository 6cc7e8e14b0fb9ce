import { config } from '@/config'
import { connectProcessTheFile } from '@/config/api'

/** The full addresses behind stored paths that are joined by ",". */
export const storedUrls = (paths?: string | null) => connectProcessTheFile(paths, config.baseURL1)

/** The first of several stored pictures; without one the picture that stands in for it. */
export const firstPicture = (paths?: string | null, otherwise = '') => storedUrls(paths)[0] ?? otherwise
