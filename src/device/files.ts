const files = new Map<string, File>()
/** Functions that return what is uploaded in place of a file, by path. They are only called before an upload, because they may need the network. */
const replacements = new Map<string, () => Promise<File | undefined>>()

/** Files of the phone are passed around as blob addresses, which images and players can show directly. */
export function keepFile(file: File, replace?: () => Promise<File | undefined>): string {
  const path = URL.createObjectURL(file)
  files.set(path, file)
  if (replace) replacements.set(path, replace)
  return path
}

/** Returns the file as it is uploaded. If it can't be replaced now, it stays as it is. */
export async function fileToUpload(path: string): Promise<File> {
  const other = await replacements.get(path)?.()
  if (!other) return fileAt(path)
  replacements.delete(path)
  files.set(path, other)
  return other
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

/**
 * Returns this phone's own copy of a file that was just uploaded. As `srcset` of an image, it saves the user the download: browsers prefer it to
 * `src`, which stays the address on the server. It has to stand before `src` in the template, because Safari loads each as soon as it is set.
 */
export const ownCopy = (address: string) => uploaded.get(address)

/** Handles `error` events: on a weak signal, a photo that the user has just uploaded would look lost. */
export function showOwnCopy(event: Event) {
  const { target } = event
  // The user has deleted the photo since, and only the server has it now
  if (target instanceof HTMLImageElement && target.srcset) {
    target.removeAttribute('srcset')
    return event.stopPropagation()
  }
  const own = target instanceof HTMLImageElement && uploaded.get(target.src)
  if (!own) return
  target.src = own
  // Otherwise the control would draw its sign for a missing picture
  event.stopPropagation()
}
