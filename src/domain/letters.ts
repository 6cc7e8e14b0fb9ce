/** The first characters of each letter in the order of a Chinese dictionary; no word begins with I, U or V. */
const firsts = '阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥仨他屲夕丫帀'
const letters = 'ABCDEFGHJKLMNOPQRSTWXYZ'
const order = new Intl.Collator('zh-CN-u-co-pinyin')

/** Characters that the dictionary lists under another reading than names of places and crops have. */
const otherwise: Record<string, string> = { 重: 'C', 长: 'C', 厦: 'X', 番: 'F', 茄: 'Q' }

/** The letter under which a name stands; "#" for what begins neither with a letter nor with a Chinese character. */
export function letterOf(name: string): string {
  const sign = [...name][0] ?? ''
  if (/[a-z]/i.test(sign)) return sign.toUpperCase()
  if (!/[\u4e00-\u9fa5]/.test(sign)) return '#'
  return otherwise[sign] ?? letters[[...firsts].findLastIndex(first => order.compare(sign, first) >= 0)] ?? '#'
}

/** A record that has its name in `name`, or, straight from the server, in `approvedName`. */
export interface Named {
  id?: string
  name?: string
  approvedName?: string
}

export interface LetterGroup<T> {
  letter: string
  data: { name: string; record: T }[]
}

/** Groups records from A to Z with "#" last, each group in the order given. One list has all its names in one field. */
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
