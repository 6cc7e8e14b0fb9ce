import { expect, test } from 'vitest'
import { readDemand } from './demand'
import { aboutThings, notHiring, offering, type Rules, skills } from './hiring'

const isWanted = (sentence: string) => readDemand(sentence)?.isWanted

test.each<[string, Rules, (sentence: string) => boolean | undefined, boolean]>([
  ['the skills that are left out', skills, isWanted, true],
  ['sentences that hire nobody', notHiring, isWanted, false],
  ['sentences about things', aboutThings, isWanted, false],
  ['workers who offer themselves', offering, isWanted, false],
])('every expression for %s is needed by its sentences', (_, rules, read, expected) => {
  for (const rule of [...rules]) {
    const [form, ...sentences] = rule
    for (const sentence of sentences) {
      expect(read(sentence), sentence).toBe(expected)
      const at = rules.indexOf(rule)
      rules.splice(at, 1)
      expect.soft(read(sentence), `${sentence} without ${String(form)}`).toBe(!expected)
      rules.splice(at, 0, rule)
    }
  }
})
