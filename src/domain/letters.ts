/** The first character of each letter in pinyin order. No pinyin begins with I, U or V. */
const firsts = '阿八嚓咑妸发旮哈讥咔垃妈拏噢妑七呥仨他屲夕丫帀'
const letters = 'ABCDEFGHJKLMNOPQRSTWXYZ'
const order = new Intl.Collator('zh-CN-u-co-pinyin')

/** Characters that browsers, or old ones, sort by another reading than the one in names of places and crops. */
const otherwise: Record<string, string> = { 重: 'C', 长: 'C', 沈: 'S', 厦: 'X', 番: 'F', 茄: 'Q' }

/** Initial letter of a name in pinyin; "#" if the name begins with a digit or another sign. */
export function letterOf(name: string): string {
  const sign = [...name][0] ?? ''
  if (/[a-z]/i.test(sign)) return sign.toUpperCase()
  if (!/[\u4e00-\u9fa5]/.test(sign)) return '#'
  return otherwise[sign] ?? letters[[...firsts].findLastIndex(first => order.compare(sign, first) >= 0)] ?? '#'
}

/** A record with its name in `name` or `approvedName`. */
export interface Named {
  id?: string
  name?: string
  approvedName?: string
}

export interface LetterGroup<T> {
  letter: string
  data: { name: string; record: T }[]
}

/** Groups records from A to Z, with "#" last. All records of a list must have their name in the same field as the first one. */
export function groupByLetter<T extends Named>(records: T[]): LetterGroup<T>[] {
  const key = records[0]?.name ? 'name' : 'approvedName'
  const groups = new Map<string, LetterGroup<T>['data']>()
  for (const record of records) {
    const name = record[key]
    if (!name) continue
    const letter = letterOf(name)
    groups.set(letter, [...(groups.get(letter) ?? []), { name, record }])
  }
  return [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#'].filter(letter => groups.has(letter)).map(letter => ({ letter, data: groups.get(letter)! }))
}
