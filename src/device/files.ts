const files = new Map<string, File>()

/** Files of the phone are passed around as blob addresses, which images and players can show directly. */
export function keepFile(file: File): string {
  const path = URL.createObjectURL(file)
  files.set(path, file)
  return path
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
