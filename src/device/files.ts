const files = new Map<string, File>()

/** Files of the phone travel through the app as path texts, which pictures and players can show as they are. */
export function keepFile(file: File): string {
  const path = URL.createObjectURL(file)
  files.set(path, file)
  return path
}

/** Whether the app still has the file: one of an earlier start is gone. */
export const hasFile = (path: string) => files.has(path)

export function fileAt(path: string): File {
  const file = files.get(path)
  if (!file) throw new Error(`No file of this phone: ${path}`)
  return file
}
