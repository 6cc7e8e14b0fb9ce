/** Resolves once the picture's size is known. Fails if the phone can't show the picture. */
const load = (address: string) => new Promise<HTMLImageElement>((resolve, reject) => {
  const image = new Image()
  image.onload = () => resolve(image)
  image.onerror = reject
  image.src = address
})

/** Returns undefined if the phone has no memory left for that. */
function draw(image: HTMLImageElement, scale: number) {
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(image.naturalWidth * scale)
  canvas.height = Math.round(image.naturalHeight * scale)
  const context = canvas.getContext('2d')
  if (!context) return undefined
  // JPEG has no transparency
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(image, 0, 0, canvas.width, canvas.height)
  return canvas
}

/** Returns `null` if the picture is too large for the browser. */
const encode = (canvas: HTMLCanvasElement, quality: number) => new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/jpeg', quality))

async function toSmallJpeg(image: HTMLImageElement) {
  const sides = [image.naturalWidth, image.naturalHeight]
  // Long screenshots stay wide enough to be read
  const canvas = draw(image, Math.min(1, Math.max(1920 / Math.max(...sides), 1080 / Math.min(...sides))))
  if (!canvas) return null
  let jpeg: Blob | null = null
  // Photos of leaves and fields have so many details that they need more compression to arrive soon
  for (const quality of [0.8, 0.6, 0.4, 0.3]) {
    jpeg = await encode(canvas, quality)
    if (!jpeg || jpeg.size < canvas.width * canvas.height / 12) break
  }
  return jpeg
}

/** Makes a picture small enough for a weak signal. Returns undefined if the phone can't show it. */
export async function smallPicture(file: File): Promise<File | undefined> {
  const address = URL.createObjectURL(file)
  const image = await load(address).catch(() => undefined)
  // Browsers before 2020 would draw photos the way the camera was held
  const canBeDrawn = CSS.supports('image-orientation', 'from-image') && !/gif|svg/.test(file.type)
  const jpeg = image && canBeDrawn && await toSmallJpeg(image)
  URL.revokeObjectURL(address)
  if (!image) return undefined
  // Other phones may not know the formats of some cameras
  const isKnown = /jpeg|png|webp/.test(file.type)
  if (!jpeg || (isKnown && jpeg.size >= file.size)) return file
  return new File([jpeg], file.name.replace(/(\.\w+)?$/, '.jpg'), { type: jpeg.type })
}

/** Converts an SVG to a JPEG that is large enough to print, because albums don't accept SVG. */
export async function photograph(drawing: Blob): Promise<Blob> {
  const address = URL.createObjectURL(drawing)
  const image = await load(address)
  const canvas = draw(image, 1500 / image.naturalWidth)
  URL.revokeObjectURL(address)
  const photo = canvas && await encode(canvas, 0.92)
  if (!photo) throw new Error('The phone has no room for the picture')
  return photo
}
