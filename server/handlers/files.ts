import { randomBytes } from 'node:crypto'
import { Answer, onPublic, onExternal, refuse } from '../core/on'
import { extensionOf, fileTypes, keepFile, storedFile } from '../rules/files'

for (const key of ['POST sys/common/upload', 'POST merchant/common/upload'] as const) {
  onPublic(key, call => {
    const { data } = call
    if (!(data.file instanceof File) || !data.file.size) refuse('请选择要上传的文件')
    const kind = String(data.key ?? '').replace(/\W/g, '') || 'file'
    // Files can be read by their path alone, also pictures of identity cards, so the name must be unguessable
    const path = `/${kind}/${randomBytes(16).toString('hex')}.${extensionOf(data.file.name) || 'bin'}`
    keepFile(call, path, fileTypes[extensionOf(path)] ?? 'application/octet-stream', data.file)
    return new Answer(path)
  })
}

/** The first and last byte that a `Range` header asks for. */
function requestedRange(range: string | null, size: number): [number, number] | undefined {
  const [, from = '', to = ''] = /^bytes=(\d*)-(\d*)$/.exec(range ?? '') ?? []
  if (!from && !to) return undefined
  const start = from ? Number(from) : Math.max(0, size - Number(to))
  const end = from && to ? Math.min(Number(to), size - 1) : size - 1
  return start <= end ? [start, end] : undefined
}

for (const bucket of ['files', 'voices']) {
  onExternal(`GET ${bucket}/*`, async ({ rest, db, request }) => {
    const file = await storedFile(db, `/${rest}`)
    if (!file) return new Response('没有这个文件', { status: 404 })
    const headers: Record<string, string> = {
      'Content-Type': file.type,
      'Accept-Ranges': 'bytes',
      'Cache-Control': 'public, max-age=3600',
      'X-Content-Type-Options': 'nosniff',
      // An uploaded SVG may contain scripts: never run them
      'Content-Security-Policy': "default-src 'none'; style-src 'unsafe-inline'; img-src data:; sandbox",
    }
    if (file.type === 'application/octet-stream') headers['Content-Disposition'] = 'attachment'
    const range = requestedRange(request.headers.get('range'), file.content.size)
    if (range) headers['Content-Range'] = `bytes ${range[0]}-${range[1]}/${file.content.size}`
    const content = range ? file.content.slice(range[0], range[1] + 1) : file.content
    headers['Content-Length'] = String(content.size)
    // A stream, so that a large video is never copied as a whole
    return new Response(content.stream(), { status: range ? 206 : 200, headers })
  })
}
