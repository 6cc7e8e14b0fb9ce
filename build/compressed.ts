import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'
import type { Plugin } from 'vite'

const compress = promisify(brotliCompress)

/**
 * Compresses all text files with Brotli, so that the server doesn't have to. Pages keep their names in every version, so they are left out:
 * a server might send an old compressed page in the place of the new one.
 */
export function compressed(): Plugin {
  return {
    name: 'compressed',
    apply: 'build',
    async writeBundle({ dir }, bundle) {
      await Promise.all(Object.keys(bundle).filter(file => /\.(js|css|svg|wasm)$/.test(file)).map(async file => {
        const path = join(dir!, file)
        await writeFile(`${path}.br`, await compress(await readFile(path)))
      }))
    },
  }
}
