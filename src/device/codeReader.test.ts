import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { prepareZXingModule, writeBarcode, type WriterOptions } from 'zxing-wasm/writer'
import { loadCodeReader } from './codeReader'

const wasm = (path: string) => readFileSync(createRequire(import.meta.url).resolve(`zxing-wasm/${path}`))
vi.mock('zxing-wasm/reader/zxing_reader.wasm?url', () => ({
  default: `data:application/wasm;base64,${wasm('reader/zxing_reader.wasm').toString('base64')}`,
}))
beforeAll(() => prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(wasm('writer/zxing_writer.wasm')).buffer } }))
afterEach(() => vi.unstubAllGlobals())

/** Draws a code on a white sheet, as a video frame. */
async function film(text: string, format: WriterOptions['format']) {
  const { symbol } = await writeBarcode(text, { format, scale: 3 })
  const [width, height] = [symbol.width + 80, symbol.height + 80]
  const data = new Uint8ClampedArray(width * height * 4).fill(230)
  symbol.data.forEach((light, index) => {
    if (light) return
    const place = (Math.floor(index / symbol.width) + 40) * width + (index % symbol.width) + 40
    data.fill(30, place * 4, place * 4 + 3)
  })
  return { videoWidth: width, videoHeight: height, width, height, data }
}

/** Fakes a browser with its own code reader for these formats, or without one. */
function browser(known?: string[]) {
  let drawn: unknown
  const pen = { drawImage: (picture: unknown) => (drawn = picture), getImageData: () => drawn }
  vi.stubGlobal('document', { createElement: () => ({ getContext: () => pen }) })
  class BarcodeDetector {
    static getSupportedFormats = async () => known
    detect = async () => [{ rawValue: 'read by the browser' }]
  }
  vi.stubGlobal('window', known ? { BarcodeDetector } : {})
}

test.each([
  ['QRCode', 'MCU371702001'],
  ['QRCode', '机井设备'],
  ['EAN13', '6901234567892'],
  ['Code128', 'SF1234567890123'],
  ['Code39', 'LOVOL-4LZ-8'],
] as const)('reads a %s with %s', async (format, text) => {
  browser()
  const read = await loadCodeReader()
  expect(await read(await film(text, format) as never)).toBe(text)
  expect(await read({ ...await film(text, format), data: new Uint8ClampedArray(4e6) } as never)).toBeUndefined()
})

test("the browser's code reader is only used if it can read bar codes, too", async () => {
  const parcel = await film('SF1234567890123', 'Code128') as never
  browser(['qr_code'])
  expect(await (await loadCodeReader())(parcel)).toBe('SF1234567890123')
  browser(['qr_code', 'ean_13', 'ean_8', 'code_128', 'code_93', 'code_39', 'itf'])
  expect(await (await loadCodeReader())(parcel)).toBe('read by the browser')
})
