/** The addresses of the films that an article's HTML names. */
export const filmsIn = (html?: string): string[] => html?.match(/https?:\/\/(?:(?!https?:)[^\s"'<>])*?\.(mp4|mov|avi)\b/gi) ?? []
