/** URLs of the videos in an article's HTML. */
export const videoUrls = (html?: string): string[] => html?.match(/https?:\/\/(?:(?!https?:)[^\s"'<>])*?\.(mp4|mov|avi)\b/gi) ?? []
