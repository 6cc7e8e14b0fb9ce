import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'
import subsetFont from 'subset-font'
import type { Plugin } from 'vite'

const codeIn = (folder: string) => readdirSync(folder, { recursive: true, encoding: 'utf8' })
  .filter(file => /\.(vue|ts|mjs)$/.test(file)).map(file => readFileSync(join(folder, file), 'utf8')).join('\n')

/**
 * Vant's icons are letters of a font, written into the styles, of which the app uses half. The build keeps the icons
 * whose names stand between quotes somewhere in the code, and puts their font into a file of its own, so that no page waits for it.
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

      const file = `node_modules/.vite/icons-${createHash('sha256').update(font).digest('hex').slice(0, 8)}.woff2`
      mkdirSync(dirname(file), { recursive: true })
      writeFileSync(file, font)
      return rules.replace(/src:url\(data:[^}]+/, `src:url("${relative(dirname(id), file)}") format("woff2")`)
    },
  }
}
