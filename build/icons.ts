import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import subsetFont from 'subset-font'
import type { Plugin } from 'vite'

const codeIn = (folder: string) => readdirSync(folder, { recursive: true, encoding: 'utf8' })
  .filter(file => /\.(vue|ts|mjs)$/.test(file)).map(file => readFileSync(join(folder, file), 'utf8')).join('\n')

/**
 * Removes unused icons from Vant's icon font. An icon counts as used if its name stands in quotes somewhere in the code. The font is
 * embedded in the styles, because if a separate file failed to load, all icons would be missing until the next start.
 */
export function icons(): Plugin {
  return {
    name: 'icons',
    apply: 'build',
    enforce: 'pre',
    async load(id) {
      if (!id.endsWith('/vant/es/icon/index.css')) return
      const styles = readFileSync(id, 'utf8')
      const words = new Set((codeIn('src') + codeIn(join(id, '../..'))).match(/(?<=["'`])[\w-]+(?=["'`])/g))

      let letters = ''
      const rules = styles.replace(/\.van-icon-([\w-]+):before\{content:"\\(\w+)"\}/g, (rule, name: string, letter: string) => {
        if (!words.has(name)) return ''
        letters += String.fromCodePoint(parseInt(letter, 16))
        return rule
      })
      const whole = Buffer.from(/base64,([\w+/=]+)/.exec(styles)![1]!, 'base64')
      const font = await subsetFont(whole, letters, { targetFormat: 'woff2' })

      return rules.replace(/src:url\(data:[^}]+/, `src:url(data:font/woff2;base64,${font.toString('base64')}) format("woff2")`)
    },
  }
}
