import { pinyin } from 'pinyin-pro'
import { cut, spelledWords } from './vocabulary'

/** How each sign sounds, without tones and without what many people don't tell apart: zh and z, n and l, ing and in. */
const soundsOf = (text: string) => pinyin(text, { toneType: 'none', type: 'array' })
  .map(sound => sound.replace(/^([zcs])h/, '$1').replace(/^n/, 'l').replace(/([aei]n)g$/, '$1'))

/** Whoever hears "麦的" means no "卖的": a word that is half grammar sounds like too much else. */
const words = spelledWords.filter(word => !/[的了里后前有要是不我你谁么怎上下出大一两多少去来到能会可在几好还手买卖]/.test(word))
const known = new Map(words.map(word => [soundsOf(word).join(' '), word]))
const spelled = new Set(spelledWords)
const lengths = [...new Set(words.map(word => word.length))].sort((a, b) => b - a)
const dictionary = new Intl.Segmenter('zh', { granularity: 'word' })

/** Dictation gets some signs of a word right, and leaves no other word that is known. */
const isMisheard = (said: string, word: string, isLost: boolean) =>
  said !== word && (isLost || [...said].some((sign, at) => sign === word[at])) && cut(said).every(one => one.word.length < 2 || word.includes(one.word) || !spelled.has(one.word))

/** Writes the words that dictation has only got right by their sound as the assistant knows them: "农要" is "农药". */
export function correctByEar(text: string): string {
  const sounds = soundsOf(text)
  const isLost = !cut(text).length
  // Where a common word begins or ends, so that "再加个人" holds no "价格"
  const borders = new Set([...dictionary.segment(text)].map(one => one.index)).add(text.length)
  let corrected = ''
  for (let at = 0; at < text.length;) {
    const word = borders.has(at) && lengths.filter(length => borders.has(at + length) && !isOneWord(at, length))
      .map(length => [known.get(sounds.slice(at, at + length).join(' ')), text.slice(at, at + length)] as const)
      .find(([word, said]) => word && isMisheard(said, word, isLost))?.[0]
    corrected += word || text[at]
    at += word ? word.length : 1
  }
  return corrected

  function isOneWord(at: number, length: number) {
    for (let inside = at + 1; inside < at + length; inside++) if (borders.has(inside)) return false
    return true
  }
}
