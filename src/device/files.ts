const files = new Map<string, File>()
/** Functions that make files smaller, by path. They are only called before an upload, because they may need the network. */
const compressions = new Map<string, () => Promise<File | undefined>>()

/** Files of the phone are passed around as blob addresses, which images and players can show directly. */
export function keepFile(file: File, compress?: () => Promise<File | undefined>): string {
  const path = URL.createObjectURL(file)
  files.set(path, file)
  if (compress) compressions.set(path, compress)
  return path
}

/** Returns the file as it is uploaded. If it can't be made smaller now, it stays as it is. */
export async function fileToUpload(path: string): Promise<File> {
  const smaller = await compressions.get(path)?.()
  if (!smaller) return fileAt(path)
  compressions.delete(path)
  files.set(path, smaller)
  return smaller
}

/** Returns false for files that were picked before the last start of the app. */
export const hasFile = (path: string) => files.has(path)

export function fileAt(path: string): File {
  const file = files.get(path)
  if (!file) throw new Error(`No file of this phone: ${path}`)
  return file
}

/** This phone's own copies of files that were uploaded, by their address on the server. */
const uploaded = new Map<string, string>()
export const rememberUpload = (address: string, path: string) => void uploaded.set(address, path)

/** Handles `error` events: on a weak signal, a photo that the user has just uploaded would look lost. */
export function showOwnCopy(event: Event) {
  const { target } = event
  const own = target instanceof HTMLImageElement && uploaded.get(target.src)
  if (!own) return
  target.src = own
  // Otherwise the control would draw its sign for a missing picture
  event.stopPropagation()
}
