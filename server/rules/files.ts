// Uploaded files and demo pictures: which ones the server hands out, and how much users can upload.
import { readFile } from 'node:fs/promises'
import type { PublicCall } from '../core/on'
import type { Database } from '../core/database'
import type { StoredFile } from '../seed/files'

/** The types that a browser may display. All other files are only offered as a download. */
export const fileTypes: Record<string, string> = {
  jpg: 'image/jpeg', jpeg: 'image/jpeg', png: 'image/png', gif: 'image/gif', webp: 'image/webp', svg: 'image/svg+xml',
  mp4: 'video/mp4', mov: 'video/quicktime', webm: 'video/webm',
  mp3: 'audio/mpeg', m4a: 'audio/mp4', wav: 'audio/wav', ogg: 'audio/ogg', aac: 'audio/aac',
  pdf: 'application/pdf',
}
export const extensionOf = (name: string) => /\.(\w+)$/.exec(name)?.[1]?.toLowerCase() ?? ''

/** Files that the app requests by a fixed path, and the demo pictures and videos that stand in for them. */
const fixedNames: Record<string, string> = {
  '/opt/upFiles/默认图.png': '/default.svg',
  '/opt/upFiles/20240229164229_04.png': '/default.svg',
  '/opt/upload/video/IrrigationCard/use.png': '/water-card/set-price.svg',
  '/opt/upload/video/IrrigationCard/openCard.png': '/water-card/open.svg',
  '/opt/upload/video/IrrigationCard/cleanCard.png': '/water-card/clear.svg',
  '/opt/upload/video/IrrigationCard/useUser.png': '/water-card/irrigate.svg',
  '/opt/upload/video/IrrigationCard/设置电费.mp4': '/films/water-card/set-price.mp4',
  '/opt/upload/video/IrrigationCard/新卡开户充值.mp4': '/films/water-card/open.mp4',
  '/opt/upload/video/IrrigationCard/灌溉卡清空.mp4': '/films/water-card/clear.mp4',
  '/opt/upload/video/IrrigationCard/CardUsingTutorials.mp4': '/films/water-card/irrigate.mp4',
}

/** A picture or video from `server/pictures`. */
async function demoFile(path: string): Promise<StoredFile | undefined> {
  const name = fixedNames[path] ?? path
  if (!/^(\/[\w-]+)+\.(svg|mp4|mp4_picture\.jpg)$/.test(name)) return undefined
  try {
    return { type: fileTypes[extensionOf(name)]!, content: new Blob([await readFile(new URL(`../pictures${name}`, import.meta.url))]) }
  } catch {
    return undefined
  }
}

/** The app expects each video's cover at the video's path plus "_picture.jpg". The server can't make covers of uploaded videos, so they all share one. */
function isUploadedCover(db: Database, path: string) {
  const [, video = ''] = /^(.+)_picture\.jpg$/.exec(path) ?? []
  return db.files.get(video)?.type.startsWith('video/')
}

/** The uploaded or demo file at a stored path. */
export const storedFile = async (db: Database, path: string) =>
  db.files.get(path) ?? (await demoFile(isUploadedCover(db, path) ? '/film.svg' : path))

/** Full address of a stored path. A proxy that asks this server with http says in a header what the app uses. */
export function fileAddress({ url, headers }: Request, path = '') {
  const { protocol, host } = new URL(url)
  return `${headers.get('X-Forwarded-Proto') ?? protocol.slice(0, -1)}://${host}/files${path}`
}

/** The stored path in a full address, or the path itself. The app may use https where a proxy asks the server with http. */
export const pathIn = ({ url }: Request, address: unknown) =>
  String(address ?? '').replace(`${new URL(url).host}/files`, '').replace(/^https?:\/\//, '')

/** Uploads are kept in memory, so their total size is limited. In bytes. */
const largestTotal = 1024 ** 3

/** Deletes the oldest files of the user who has uploaded the most, until the total size is allowed again. */
export function limitUploads(files: Database['files'], allowed = largestTotal) {
  const sizes = new Map<string, number>()
  for (const { from, content } of files.values()) if (from) sizes.set(from, (sizes.get(from) ?? 0) + content.size)
  let excess = [...sizes.values()].reduce((sum, one) => sum + one, 0) - allowed
  while (excess > 0) {
    const [largestUser] = [...sizes].reduce((a, b) => (b[1] > a[1] ? b : a))
    const [path, { content }] = [...files].find(([, one]) => one.from === largestUser)!
    files.delete(path)
    sizes.set(largestUser, sizes.get(largestUser)! - content.size)
    excess -= content.size
  }
}

/** Stores an uploaded or generated file. */
export function keepFile({ user, client, db }: PublicCall, path: string, type: string, content: Blob) {
  db.files.set(path, { type, content, from: user?.id ?? client.address })
  limitUploads(db.files)
}
