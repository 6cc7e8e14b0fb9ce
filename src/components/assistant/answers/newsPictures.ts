/** URLs of all pictures in an article's HTML. */
export const picturesIn = (html?: string | null): string[] =>
  (html?.match(/<img [^<>]*>/g) ?? []).flatMap(tag => /src=["']([^"']*)["']/.exec(tag)?.[1] ?? [])
