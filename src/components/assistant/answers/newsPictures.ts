/** The addresses of the pictures in an article, in their order. */
export const picturesIn = (html?: string | null): string[] =>
  (html?.match(/<img [^<>]*>/g) ?? []).flatMap(tag => /src=["']([^"']*)["']/.exec(tag)?.[1] ?? [])
