import { config } from '@/config'

/** The full addresses behind stored paths that are joined by ",". */
export const storedUrls = (paths?: string | null) => (paths || '').split(',').filter(Boolean).map(path => config.baseURL1 + path)

/** The first of several stored pictures; without one the picture that stands in for it. */
export const firstPicture = (paths?: string | null, otherwise = '') => storedUrls(paths)[0] ?? otherwise
