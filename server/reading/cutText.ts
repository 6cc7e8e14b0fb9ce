/** The first characters of a text. Unlike `slice`, this doesn't leave half an emoji, which makes a text that can't be part of a link. */
export const cutText = (text: string, longest: number) => [...text].slice(0, longest).join('')
