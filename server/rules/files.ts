import { readFile } from 'node:fs/promises'
import type { OpenCall } from '../core/on'
import type { Village } from '../core/village'
import type { StoredFile } from '../seed/files'

/** What a browser may show; everything else is only ever saved. */
export const fileTypes: Record<string, string> = {
  jpg: 'image/jpeg', jpeg: 'image/jpeg', png: 'image/png', gif: 'image/gif', webp: 'image/webp', svg: 'image/svg+xml',
  mp4: 'video/mp4', mov: 'video/quicktime', webm: 'video/webm',
  mp3: 'audio/mpeg', m4a: 'audio/mp4', wav: 'audio/wav', ogg: 'audio/ogg', aac: 'audio/aac',
  pdf: 'application/pdf',
}
export const ending = (name: string) => /\.(\w+)$/.exec(name)?.[1]?.toLowerCase() ?? ''

/** Pictures and films that the app asks for by a fixed name. */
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

/** The pictures and films that the village came with. Most pictures are drawn as SVG, whatever their stored name ends in. */
async function ownFile(path: string): Promise<StoredFile | undefined> {
  const name = fixedNames[path] ?? path
  if (!/^(\/[\w-]+)+\.(svg|mp4|mp4_picture\.jpg)$/.test(name)) return undefined
  try {
    return { type: fileTypes[ending(name)]!, content: new Blob([await readFile(new URL(`../pictures${name}`, import.meta.url))]) }
  } catch {
    return undefined
  }
}

/** A film's cover lies beside it. Nobody here can look into the films that people upload, so those share one. */
function isUploadedCover(db: Village, path: string) {
  const [, film = ''] = /^(.+)_picture\.jpg$/.exec(path) ?? []
  return db.files.get(film)?.type.startsWith('video/')
}

/** What lies at a stored path; nothing else is ever handed out. */
export const storedFile = async (db: Village, path: string) =>
  db.files.get(path) ?? (await ownFile(isUploadedCover(db, path) ? '/film.svg' : path))

/** All that people upload lies in memory, in bytes. */
const room = 1024 ** 3

/** When the room is full, the oldest files of whoever fills most of it go. */
export function makeRoom(files: Village['files'], most = room) {
  const held = new Map<string, number>()
  for (const { from, content } of files.values()) if (from) held.set(from, (held.get(from) ?? 0) + content.size)
  let excess = [...held.values()].reduce((sum, one) => sum + one, 0) - most
  while (excess > 0) {
    const [greediest] = [...held].reduce((a, b) => (b[1] > a[1] ? b : a))
    const [path, { content }] = [...files].find(([, one]) => one.from === greediest)!
    files.delete(path)
    held.set(greediest, held.get(greediest)! - content.size)
    excess -= content.size
  }
}

/** Keeps what somebody has uploaded or had drawn. */
export function keepFile({ user, client, db }: OpenCall, path: string, type: string, content: Blob) {
  db.files.set(path, { type, content, from: user?.id ?? client.address })
  makeRoom(db.files)
}
