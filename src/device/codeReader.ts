/** The formats that the app scans: QR codes on wells and pages, bar codes on parcels, products and machine plates. */
const formats = ['qr_code', 'ean_13', 'ean_8', 'code_128', 'code_93', 'code_39'] as const

interface Detector {
  detect: (picture: HTMLVideoElement) => Promise<{ rawValue: string }[]>
}
declare global {
  interface Window {
    BarcodeDetector?: {
      new (options: { formats: readonly string[] }): Detector
      getSupportedFormats: () => Promise<string[]>
    }
  }
}

/** Looks for a code in the current frame of a video. */
export type CodeReader = (video: HTMLVideoElement) => Promise<string | undefined>

/** Uses the browser's code reader if it knows all formats, or else loads a library. */
export async function loadCodeReader(): Promise<CodeReader> {
  const known = await window.BarcodeDetector?.getSupportedFormats() ?? []
  if (formats.every(format => known.includes(format))) {
    const detector = new window.BarcodeDetector!({ formats })
    return async video => (await detector.detect(video))[0]?.rawValue
  }

  const [{ prepareZXingModule, readBarcodes }, { default: address }] = await Promise.all([
    import('zxing-wasm/reader'),
    import('zxing-wasm/reader/zxing_reader.wasm?url'),
  ])
  // With its own `locateFile` the library is loaded again on each call, also after a failed one
  await prepareZXingModule({ overrides: { locateFile: () => address }, fireImmediately: true })
  const canvas = document.createElement('canvas')
  const pen = canvas.getContext('2d', { willReadFrequently: true })!
  return async video => {
    canvas.width = video.videoWidth
    canvas.height = video.videoHeight
    pen.drawImage(video, 0, 0)
    const [code] = await readBarcodes(pen.getImageData(0, 0, canvas.width, canvas.height), {
      formats: ['QRCode', 'EAN13', 'EAN8', 'Code128', 'Code93', 'Code39'],
      textMode: 'Plain',
      maxNumberOfSymbols: 1,
    })
    return code?.text
  }
}
