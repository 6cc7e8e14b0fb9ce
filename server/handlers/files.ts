import { randomBytes } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { chime } from '../assistant/chime'
import { Answer, on, onOutside, refuse } from '../core/on'
import { seed, type Village } from '../core/village'

interface StoredFile {
  type: string
  bytes: Uint8Array<ArrayBuffer>
}

declare module '../core/village' {
  interface Village {
    /** stored path → what was uploaded there */
    files: Map<string, StoredFile>
  }
}

/** The assistant greets with a tune. */
const greeting = (name: string, notes: number[]): [string, StoredFile] =>
  [`/opt/upload/mp3/slr/${name}.mp3`, { type: 'audio/wav', bytes: chime(notes) }]

seed('files', () => new Map([greeting('已登录', [0, 2, 4, 5]), greeting('未登录', [0, 2, 4])]))

/** What a browser may show; everything else is only ever saved. */
const types: Record<string, string> = {
  jpg: 'image/jpeg', jpeg: 'image/jpeg', png: 'image/png', gif: 'image/gif', webp: 'image/webp', svg: 'image/svg+xml',
  mp4: 'video/mp4', mov: 'video/quicktime', webm: 'video/webm',
  mp3: 'audio/mpeg', m4a: 'audio/mp4', wav: 'audio/wav', ogg: 'audio/ogg', aac: 'audio/aac',
  pdf: 'application/pdf',
}
const ending = (name: string) => /\.(\w+)$/.exec(name)?.[1]?.toLowerCase() ?? ''

for (const key of ['POST sys/common/upload', 'POST merchant/common/upload']) {
  on<{ file?: unknown; key?: string }>(key, async ({ data, db }) => {
    if (!(data.file instanceof File) || !data.file.size) refuse('请选择要上传的文件')
    const kind = String(data.key ?? '').replace(/\W/g, '') || 'file'
    // Whoever knows the name sees the file, and identity cards lie here too
    const path = `/${kind}/${randomBytes(16).toString('hex')}.${ending(data.file.name) || 'bin'}`
    db.files.set(path, {
      type: types[ending(path)] ?? 'application/octet-stream',
      bytes: new Uint8Array(await data.file.arrayBuffer()),
    })
    return new Answer(path)
  })
}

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
    return { type: types[ending(name)]!, bytes: new Uint8Array(await readFile(new URL(`../pictures${name}`, import.meta.url))) }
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

/** The part of the file that a player asked for. */
function part(range: string | null, size: number): [number, number] | undefined {
  const [, from = '', to = ''] = /^bytes=(\d*)-(\d*)$/.exec(range ?? '') ?? []
  if (!from && !to) return undefined
  const start = from ? Number(from) : Math.max(0, size - Number(to))
  const end = from && to ? Math.min(Number(to), size - 1) : size - 1
  return start <= end ? [start, end] : undefined
}

for (const bucket of ['files', 'voices']) {
  onOutside(`GET ${bucket}/*`, async ({ rest, db, request }) => {
    const file = await storedFile(db, `/${rest}`)
    if (!file) return new Response('没有这个文件', { status: 404 })
    const headers: Record<string, string> = {
      'Content-Type': file.type,
      'Accept-Ranges': 'bytes',
      'Cache-Control': 'public, max-age=3600',
      'X-Content-Type-Options': 'nosniff',
      // An uploaded drawing may hold scripts: they never run
      'Content-Security-Policy': "default-src 'none'; style-src 'unsafe-inline'; img-src data:; sandbox",
    }
    if (file.type === 'application/octet-stream') headers['Content-Disposition'] = 'attachment'
    const asked = part(request.headers.get('range'), file.bytes.length)
    if (!asked) return new Response(file.bytes, { headers })
    headers['Content-Range'] = `bytes ${asked[0]}-${asked[1]}/${file.bytes.length}`
    return new Response(file.bytes.slice(asked[0], asked[1] + 1), { status: 206, headers })
  })
}
