import type { FeedItem } from '@/domain/feedItem'

/** Names among the records that hold the typed text, each once. */
export function suggestionsFrom(records: FeedItem[], typed: string): string[] {
  const names = records.flatMap(one => [one.machineryName, one.workTitle, one.agriculturalMaterialName])
  return [...new Set(names.filter((name): name is string => typeof name === 'string' && name.includes(typed)))]
}

/** Cuts a text into what matches the word, whatever the case of its letters, and what lies between. */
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
