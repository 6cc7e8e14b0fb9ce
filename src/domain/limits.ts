/** Maximum characters of a free text, and of a text that lists and cards show in one line. */
export const longestText = 2000
export const longestLine = 200

/** Maximum size of a picture or video in bytes, enough for 30 seconds from a phone's camera. */
export const largestFile = 100 * 1024 * 1024
export const fileTooLarge = '文件太大，请换一个小一点的'
export const fileIsGone = '找不到文件，请重新选择'
