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
