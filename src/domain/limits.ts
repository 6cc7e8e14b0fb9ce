/** How much one field takes, in characters: what people write, and what stands on one line in lists and cards. */
export const longestText = 2000
export const longestLine = 200

/** The largest picture or film, in bytes: half a minute from a phone's camera. */
export const largestFile = 100 * 1024 * 1024
export const fileTooLarge = '文件太大，请换一个小一点的'
