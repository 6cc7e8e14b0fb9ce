import type { FeedItem } from '@/domain/feedItem'

/** The names in the records that contain the typed text, without repetitions. */
export function suggestionsFrom(records: FeedItem[], typed: string): string[] {
  const names = records.flatMap(one => [one.machineryName, one.workTitle, one.agriculturalMaterialName])
  return [...new Set(names.filter((name): name is string => typeof name === 'string' && name.includes(typed)))]
}

/** Splits a text into parts that match the word and parts that don't. Ignores upper and lower case. */
export function markMatches(text: string, word: string): { text: string; match: boolean }[] {
  if (!word) return [{ text, match: false }]
  const parts: { text: string; match: boolean }[] = []
  const [low, wanted] = [text.toLowerCase(), word.toLowerCase()]
  let from = 0
  for (let at = low.indexOf(wanted); at >= 0; at = low.indexOf(wanted, from)) {
    if (at > from) parts.push({ text: text.slice(from, at), match: false })
    from = at + word.length
    parts.push({ text: text.slice(at, from), match: true })
  }
  if (from < text.length) parts.push({ text: text.slice(from), match: false })
  return parts
}
